namespace Vorlique.Game.Economy;

/// <summary>A calendar leaf. It tags a daily box or, after <see cref="SetupLootbox"/>, holds one and opens it at a tap.</summary>
public sealed partial class DailyRewardDayCardView : Component
{
    private const float BoxScale = 0.25f;

    private Button button = null!;
    private Node lootboxRoot = null!;
    private Node claimedOverlay = null!;
    private Node availableOverlay = null!;
    private Node missedOverlay = null!;
    private DailyRewardLootboxObject? lootbox;
    private Action? onClick;
    private Action? onClaim;

    public void DisableButton() => button.Interactable = false;

    /// <summary>Shows the box of the day at <paramref name="index"/>, as missed, claimed, due or still to come.</summary>
    public void SetupLootbox(DailyRewardLootboxObject box, bool commited, bool missed, int currentlyClaimableIndex, int index)
    {
        lootbox = box;
        lootboxRoot.AddChild(LootboxView.Build(box, out var view)).Scale = new Vector2(BoxScale);
        availableOverlay.Active = index == currentlyClaimableIndex;
        missedOverlay.Active = missed;
        claimedOverlay.Active = !missed && index < currentlyClaimableIndex;
        button.Interactable = commited && !missed && availableOverlay.Active;
        if (availableOverlay.Active)
        {
            Tween.Delay(Node, 0.25f, view.PlayReadyToCollectAnimation);
        }
    }

    public void SetupCallbacks(Action? onClick, Action? onClaim) => (this.onClick, this.onClaim) = (onClick, onClaim);

    protected override void OnDestroy() => lootbox?.OnLootboxClaimFinalized -= OnClaimFinalized;

    private void OnClick()
    {
        if (lootbox is not null)
        {
            DisableButton();
            lootbox.OnLootboxClaimFinalized += OnClaimFinalized;
            lootbox.Reward();
            onClick?.Invoke();
        }
    }

    private void OnClaimFinalized()
    {
        lootbox?.OnLootboxClaimFinalized -= OnClaimFinalized;
        onClaim?.Invoke();
    }
}
