/*
 * Shows the player at the top of the menu and opens the icon picker from the avatar. Build creates
 * the nodes and binds the picture, name and level; OnEnable then fills them and listens for
 * changes. The events serve only as a signal: ShowPlayer ignores their values and reads all three
 * from the player's current state.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Identity;

/// <summary>The top of the menu: the player's icon, name and level.</summary>
public sealed class ContextualMenuHeader(ContextualMenu menu) : Component
{
    private Image playerIcon = null!;
    private Label playerName = null!;
    private Label levelText = null!;

    /// <summary>Builds a further tag to stand beside her level.</summary>
    public static Func<Node>? Tag { get; set; }

    public static Node Build(ContextualMenu menu) => new ContextualMenuHeader(menu).Build();

    public void OpenPickPlayerIconPopup()
    {
        // During the tutorial an alert takes the place of the picker. The menu closes in both
        // cases.
        if (TutorialState.IsTutorialActive())
        {
            AlertPopup.Show("Oops!", "You need to unlock and go to Chicago to be able to change your avatar.");
        }
        else
        {
            PickPlayerIconPopup.Open();
        }

        menu.Close();
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPlayerLevelChanged, _ => ShowPlayer());
        this.Listen(EventManager.OnUsernameChanged, _ => ShowPlayer());
        this.Listen(EventManager.OnPlayerIconChanged, _ => ShowPlayer());
        // Fills the header at once, since the events tell only of later changes.
        ShowPlayer();
    }

    private Node Build() => Kit.Row(
            32,
            Kit.Layers(
                    Kit.Art(null, Fit.Cover, 80).Fill(8).Bind(out playerIcon),
                    Kit.Emblem(Icons.Edit, 60, Theme.White, Theme.Rose).At(Anchor.BottomRight))
                .Named("Avatar")
                .Square(176)
                .Filled(Theme.White, Box.Round)
                .Shadowed()
                .Tappable(OpenPickPlayerIconPopup),
            Kit.Column(
                    8,
                    Kit.Heading().Literal().OneLine().AlignedLeft().Bind(out playerName),
                    Kit.Row(16, Kit.Badge("", Theme.PaleGold, Theme.DeepGold).Restyled(Theme.Small).Bind(out levelText), Tag?.Invoke())
                        .Justified(Align.Start))
                .Flexible())
        .Padded(new Insets(8, 8, 8, 16))
        .With(this);

    /// <summary>
    /// Needs the three fields that Build binds, so it must not run before Build.
    /// </summary>
    private void ShowPlayer()
    {
        playerName.Text = PlayerUsername.Username;
        playerIcon.Picture = PlayerIcon.AllIcons.GetSpriteByID(PlayerIcon.IconSpriteID);
        levelText.Text = FormattableString.Invariant($"Level <b>{PlayerLevelSystem.CurrentPlayerLevel.LevelID}</b>");
    }
}
