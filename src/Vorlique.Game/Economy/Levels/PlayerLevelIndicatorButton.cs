/*
 * Draws a rosette with the current level number and a mark that shows while PlayerLevelSystem has
 * a WaitingReward. The button keeps no level of its own: OnEnable subscribes to level changes and
 * claims, and Show rereads both values each time. A tap goes through the replaceable Leave action,
 * so that a scene can ask before it is left.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Shows the player's level, catches flying stars, and opens the level rewards. It wears a mark while some of them wait.</summary>
public sealed class PlayerLevelIndicatorButton : SceneSingleton<PlayerLevelIndicatorButton>, IFlyEffectReceivable
{
    private readonly SavedRecord<PlayerLevelButtonSaveData> record = new("PlayerLevelButton");
    private Label levelNumberText = null!;
    private Node badge = null!;
    private Node mark = null!;

    /// <summary>Changes scene. A scene that the player should not leave unasked puts its question here.</summary>
    public Action<string> Leave { get; set; } = Transition.LoadScene;

    public RewardType Receives => RewardType.LevelupStars;

    public Node ReceiverTransform => badge;

    public static Node Build()
    {
        var button = new PlayerLevelIndicatorButton();
        var number = Kit.Text("", Theme.Strong, Theme.White).OneLine().Fill().Bind(out button.levelNumberText);
        return Kit.Layers(
                Kit.Icon(EconomyArt.Load("level-rosette"), 104).Holding(number).As(out button.badge),
                NotificationIndicator.Build().CenteredOn(Anchor.TopRight, -8, -8).As(out button.mark))
            .Named("Level")
            .Square(Theme.TapSize)
            .With(button)
            .Tappable(button.OnButtonClick);
    }

    public void OnButtonClick()
    {
        // On the rewards scene itself a tap neither saves nor loads anything.
        if (Enabled && !SceneNames.IsCurrentScene(SceneNames.LEVEL_REWARDS_SCENE_NAME))
        {
            record.Save();
            Leave(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        }
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPlayerLevelChanged, _ => Show());
        // A claim can use up the last waiting reward while the level stays the same, so the mark
        // needs this event too.
        this.Listen(EventManager.OnRewardClaimed, _ => Show());
        // The events report changes alone, so the first state is drawn here.
        Show();
    }

    private void Show()
    {
        levelNumberText.Text = Invariant($"{PlayerLevelSystem.CurrentPlayerLevel.LevelID}");
        mark.Active = PlayerLevelSystem.WaitingReward is not null;
    }
}
