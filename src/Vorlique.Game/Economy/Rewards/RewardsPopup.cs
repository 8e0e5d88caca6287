using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>Presents what the player has won. It grants nothing itself: <see cref="ActionOnClick"/> does, and closes it.</summary>
public partial class RewardsPopup : Popup
{
    private const float MaxTotalWidth = 824;
    private const float MaxSingleWidth = 300;
    private const int MaxColumns = 5;
    private const float SecondsPerTile = 0.15f;

    private readonly List<RewardedItem> rewardedItems = [];
    private Label titleText = null!;
    private Label bodyText = null!;
    private Label buttonText = null!;
    private Grid grid = null!;
    private Image packImage = null!;
    private Node panel = null!;
    private ParticleEmitter confetti = null!;
    private bool buttonClicked;

    /// <summary>Runs once, when the player has confirmed and the tiles have flown. Without one there is nothing left to collect.</summary>
    public Action? ActionOnClick { get; set; }

    public float CloseDelay { get; set; } = 0.5f;

    public Sound FinishSound { get; set; } = Sound.None;

    /// <summary>Wins the rewards, and opens the popup that hands them over.</summary>
    public static void Present(string title, IReadOnlyList<IRewardable> rewards, Action<RewardsPopup>? arrange = null) =>
        Present(title, new Payout(rewards), arrange);

    /// <summary>Opens the popup that hands over what was won, however it is closed.</summary>
    public static void Present(string title, Payout payout, Action<RewardsPopup>? arrange = null, Action? onCollected = null) =>
        Open(title, payout.Rewards, popup =>
        {
            popup.onClose += payout.Pay;
            popup.ActionOnClick = () =>
            {
                popup.Close();
                onCollected?.Invoke();
            };
            arrange?.Invoke(popup);
        });

    /// <summary>Shows what is hers already.</summary>
    public static void Celebrate(string title, IReadOnlyList<IRewardable> things, string text) => Open(title, things, popup =>
    {
        popup.SetBodyText(text);
        popup.buttonText.Text = "Lovely!";
    });

    internal static void Open(
        string title, IEnumerable<IRewardable> rewards, Action<RewardsPopup> arrange, bool darkenBackground = true) =>
        BaseScene.Instance?.OpenPopup<RewardsPopup>(
            PopupNames.REWARDS_POPUP_NAME,
            popup =>
            {
                popup.SetReward(rewards);
                popup.SetTitleText(title);
                arrange(popup);
            },
            darkenBackground,
            closeOnBackgroundClick: false);

    /// <summary>Pays what she left uncollected, as by going on to this scene in the middle of a spin, and tells her of it.</summary>
    public static void PayLeftOver()
    {
        // What a popup holds out already has been won here, as the scene opened.
        if (SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME) || BaseScene.Shows<RewardsPopup>() || Payout.LeftOver is not { } payout)
        {
            return;
        }

        // The tutorial's own money would only hold her up.
        if (!TutorialState.IsTutorialActive() || payout.Rewards.Any(reward => !reward.RewardType.IsCurrency()))
        {
            Celebrate("Congratulations!", payout.Rewards, "You left before you could collect this. It is yours already!");
        }

        payout.Pay();
    }

    /// <summary>Builds the tiles; call it once.</summary>
    public void SetReward(IEnumerable<IRewardable> rewardables)
    {
        foreach (var reward in rewardables)
        {
            if (reward.RewardType == RewardType.ClothingCategory)
            {
                packImage.Node.Parent!.Active = true;
                packImage.ShowCounted(reward.Visual ?? reward.RewardType.Illustration());
            }
            else if (reward is CurrencyReward { Pays: true } || reward.RewardType is RewardType.ClothingItem or RewardType.City)
            {
                AddTile(reward);
            }
        }

        grid.Node.Active = rewardedItems.Count > 0;
        grid.Columns = Math.Clamp(rewardedItems.Count, 1, MaxColumns);
        grid.CellHeight = Math.Min(MaxTotalWidth / grid.Columns, MaxSingleWidth);
        grid.Node.Width = grid.CellHeight * grid.Columns;
        if (grid.Columns < MaxColumns)
        {
            rewardedItems.ForEach(tile => tile.AmountText.Node.Restyled(Theme.Heading));
        }
    }

    public void SetTitleText(string text) => titleText.Text = text;

    public void SetBodyText(string text) => (bodyText.Text, bodyText.Node.Active) = (text, true);

    /// <summary>The least height of the card, which still grows with what it holds.</summary>
    public void SetHeight(float height)
    {
        panel.MinSize = new Vector2(0, height);
        panel.InvalidateLayout();
    }

    public void NextButtonClicked()
    {
        if (buttonClicked)
        {
            return;
        }

        buttonClicked = true;
        if (ActionOnClick is null)
        {
            Close();
            return;
        }

        SoundManager.Instance.Play(FinishSound == Sound.None ? Sound.Reward : FinishSound);
        Run(CollectTiles());
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        confetti.Burst(50);
        SoundManager.Instance.Play(Sound.UIWin);
    }

    private void AddTile(IRewardable reward)
    {
        grid.Node.AddChild(RewardedItem.Build(out var tile).With(new PopIn(0.15f + 0.07f * rewardedItems.Count, fromScale: 0.3f)));
        tile.Show(reward);
        tile.StartHighlighting(0);
        rewardedItems.Add(tile);
    }

    private IEnumerable<Wait> CollectTiles()
    {
        foreach (var tile in rewardedItems)
        {
            tile.Collect();
            yield return Wait.Seconds(SecondsPerTile);
        }

        if (rewardedItems.Count > 0)
        {
            yield return Wait.Seconds(CloseDelay);
        }

        ActionOnClick?.Invoke();
    }
}
