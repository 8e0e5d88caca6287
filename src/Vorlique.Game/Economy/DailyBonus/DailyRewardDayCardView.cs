/*
 * Shows one day and, given a box, lets the player open it. Build makes the leaf with its stamps
 * hidden; SetupLootbox then puts in the box, picks the stamps and decides whether a tap counts. A
 * tap runs OnClick, which subscribes to the box and calls Reward. When the box reports its claim
 * as final, OnClaimFinalized passes that on through the onClaim callback.
 */
using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>A calendar leaf. It tags a daily box or, after <see cref="SetupLootbox"/>, holds one and opens it at a tap.</summary>
public sealed class DailyRewardDayCardView : Component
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

    /// <param name="box">Gives the leaf its colours; a day without one is blank.</param>
    public static Node Build(DateTime date, DailyRewardLootboxObject? box, out DailyRewardDayCardView card)
    {
        card = new DailyRewardDayCardView();
        var leaf = box is null ? Kit.Layers().Filled(Theme.Disabled, 16) : Kit.Art(box.DailyCardBackgroundSprite);
        return leaf.Named("DayCard").Sized(144, 162).Tappable(card.OnClick).Bind(out card.button).With(card).Holding(
            Kit.Text(date.ToString("ddd", CultureInfo.InvariantCulture), Theme.Strong, Theme.White).AlongTop(56, 4),
            Kit.Title(date.Day.ToString(CultureInfo.InvariantCulture)).AlongBottom(96, 8),
            new Node("Box").CenteredOn(Anchor.Bottom, 0, -72).As(out card.lootboxRoot),
            Stamp("current", Theme.Rose).As(out card.availableOverlay),
            Stamp("taken", Theme.Mint).As(out card.claimedOverlay),
            Stamp("missed", Theme.SoftInk).As(out card.missedOverlay));
    }

    public void DisableButton() => button.Interactable = false;

    /// <summary>Shows the box of the day at <paramref name="index"/>, as missed, claimed, due or still to come.</summary>
    public void SetupLootbox(DailyRewardLootboxObject box, bool commited, bool missed, int currentlyClaimableIndex, int index)
    {
        lootbox = box;
        lootboxRoot.AddChild(LootboxView.Build(box, out var view)).Scale = new Vector2(BoxScale);
        // With claimable index 2 and no day missed, days 0 and 1 are stamped taken, 2 is current
        // and 3 has no stamp.
        availableOverlay.Active = index == currentlyClaimableIndex;
        missedOverlay.Active = missed;
        claimedOverlay.Active = !missed && index < currentlyClaimableIndex;
        // Only the due day can be tapped, and not while commited is false.
        button.Interactable = commited && !missed && availableOverlay.Active;
        if (availableOverlay.Active)
        {
            Tween.Delay(Node, 0.25f, view.PlayReadyToCollectAnimation);
        }
    }

    public void SetupCallbacks(Action? onClick, Action? onClaim) => (this.onClick, this.onClaim) = (onClick, onClaim);

    /// <summary>
    /// Drops the subscription if the card goes before the claim is final; removing a handler that
    /// was never added does nothing.
    /// </summary>
    protected override void OnDestroy() => lootbox?.OnLootboxClaimFinalized -= OnClaimFinalized;

    private static Node Stamp(string state, Color fill) =>
        Kit.Emblem(EconomyArt.Load("days/" + state), 56, Theme.White, fill).CenteredOn(Anchor.TopRight).Hidden();

    private void OnClick()
    {
        if (lootbox is not null)
        {
            // Disabled first, so that a second tap can't subscribe again and have the claim
            // reported twice.
            DisableButton();
            // Subscribed before Reward, so that a claim finalized at once is still heard.
            lootbox.OnLootboxClaimFinalized += OnClaimFinalized;
            lootbox.Reward();
            onClick?.Invoke();
        }
    }

    private void OnClaimFinalized()
    {
        // Unsubscribing keeps a later claim of the same box from running onClaim again for this
        // tap.
        lootbox?.OnLootboxClaimFinalized -= OnClaimFinalized;
        onClaim?.Invoke();
    }
}
