/*
 * Takes a daily box from its first offer to the payout, with step deciding which input counts.
 * Setup fills the box and runs OfferEnvelopes; one click then runs Pick, and a second on the same
 * envelope runs Claim. Claim puts the prize in the save as owed, and the envelope's own events
 * lead on to Celebrate, which pays it, and KeepPrizeCard, which shows the result. From there a
 * finished advertisement deals the remaining envelopes again.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>Opens a daily box: its envelopes fan out, and she picks one to open. An advertisement buys a further pick.</summary>
public sealed partial class LootboxCardSelectionPopup : Popup
{
    /// <summary>
    /// Those not yet used up. The picked one stays in the list until KeepPrizeCard removes it, so
    /// waiting for the envelopes to rest covers it too.
    /// </summary>
    private readonly List<EnvelopeView> envelopes = [];
    private DailyRewardLootboxObject lootbox = null!;
    private LootboxView lootboxView = null!;
    private Node boxCarrier = null!;
    private Node table = null!;
    private Node rays = null!;
    private Label hintText = null!;
    private AppearDisappear bottomGroup = null!;
    private Node watchAdButton = null!;
    private Node popupCloseButton = null!;
    private Node bottomCloseButton = null!;
    private Label rewardsClaimedText = null!;
    private Image rewardsClaimedIcon = null!;
    private ParticleEmitter confetti = null!;
    private Node? currentPrizeCard;
    private EnvelopeView? picked;
    /// <summary>
    /// The last prize claimed. Celebrate and Close may both pay it, as Pay grants only what the
    /// save still lists as owed.
    /// </summary>
    private Payout? unseen;
    /// <summary>
    /// Places in the box's reward list, not positions on the table.
    /// </summary>
    private List<int> opened = [];
    private Step step;

    /// <summary>Raised for each opened envelope.</summary>
    public event Action? OnSuccessfulLootboxRewardClaim;

    private enum Step
    {
        /// <summary>
        /// First, and so the starting value: clicks are ignored until the first offer has been
        /// dealt.
        /// </summary>
        Moving,
        Picking,
        Opening,
        Claimed,
    }

    public void Setup(DailyRewardLootboxObject box)
    {
        lootbox = box;
        boxCarrier.AddChild(LootboxView.Build(box, out lootboxView));
        lootboxView.ShowDayCard(box);

        opened = DailyRewardSettings.EnvelopesOpenedIn(box);
        // Indexed before the filter and the shuffle, so each envelope keeps its place in the box.
        // If place 1 of four is already opened, 0, 2 and 3 remain, in any order.
        var potentialRewards = box.Rewards.Index().Where(reward => !opened.Contains(reward.Index)).ToList();
        ListExtensions.Shuffle(potentialRewards);
        foreach (var (place, chanced) in potentialRewards)
        {
            // The amount is drawn here, so the prize is settled before she picks.
            var envelope = new EnvelopeView(place, chanced.GetReward());
            lootboxView.EnvelopesHolder.AddChild(envelope.Build(OnEnvelopeClick)).Scale = new Vector2(ScaleInBox);
            envelopes.Add(envelope);
        }

        Run(OfferEnvelopes(delay: 0.5f, isOpen: false));
    }

    /// <summary>The prize and the panel go first.</summary>
    public override void Close()
    {
        if (!Closing)
        {
            // The close button returns as soon as the envelope opens, which can be before
            // Celebrate has paid.
            unseen?.Pay();
            // The field may still hold a card that OnAdFinished has destroyed, hence OrNull.
            currentPrizeCard.OrNull()?.FadeTo(0, CardFadeSeconds);
            rays.FadeTo(0, CardFadeSeconds);
            bottomGroup.Disappear();
            ReturnToBox();
        }

        base.Close();
    }

    public void WatchAdButtonClicked()
    {
        if (step != Step.Claimed)
        {
            return;
        }

        // Set before the advertisement is asked for, so a second tap is turned away above.
        step = Step.Moving;
        bottomGroup.SetDisappeared();
        popupCloseButton.Active = false;
        if (!RewardedAd.Show(AdLocation.KEYWORD_DOUBLE_COINS, "lootbox_additional_reward", OnAdFinished))
        {
            AlertPopup.Show("Oops!", RewardedAd.NoAdsText, Close);
        }
    }

    private void OnEnvelopeClick(EnvelopeView envelope)
    {
        if (step == Step.Picking)
        {
            Run(Pick(envelope));
        }
        else if (step == Step.Opening && envelope == picked)
        {
            Claim(envelope);
        }
    }

    private void Await(Step next, string hint = "") => (step, hintText.Text) = (next, hint);

    private void Claim(EnvelopeView envelope)
    {
        Await(Step.Moving);
        DailyRewardSettings.DailyRewardClaimed();
        opened.Add(envelope.Place);
        OnSuccessfulLootboxRewardClaim?.Invoke();
        // Making the Payout writes the save, so the claim has to be registered before this.
        unseen = new Payout([envelope.Reward]);

        // The handlers are attached before OpenEnvelope starts the sequence that raises these
        // events.
        envelope.OnEnvelopeOpened += () => popupCloseButton.Active = true;
        envelope.OnPrizeCardInFullView += () => Celebrate(envelope);
        envelope.OnEnvelopeDisappeared += () => KeepPrizeCard(envelope);
        envelope.OpenEnvelope();
        SoundManager.Instance.Play(Sound.DailyRewardEnvelopeOpen);
    }

    private void Celebrate(EnvelopeView envelope)
    {
        unseen?.Pay();
        if (envelope.Reward.Type != RewardType.Tokens)
        {
            CurrencyEffect.CreateEffect(envelope.Reward.Type, envelope.PrizeCard);
        }

        SoundManager.Instance.Play(Sound.Reward);
        confetti.Burst(60);
        rays.FadeTo(1, Theme.Quick);
    }

    private void KeepPrizeCard(EnvelopeView envelope)
    {
        currentPrizeCard = envelope.PrizeCard;
        // The card must leave the envelope before the envelope's node is destroyed, or it would go
        // with it.
        currentPrizeCard.SetParent(table, keepWorldPlacement: true);
        envelopes.Remove(envelope);
        envelope.Node.Destroy();

        // The count already includes this envelope. If 2 additional rewards are allowed, the
        // button shows after the first and second openings but not after the third.
        watchAdButton.Active = opened.Count <= lootbox.CanUnlockAdditionalRewards && envelopes.Count > 0;
        bottomCloseButton.Active = !watchAdButton.Active;
        rewardsClaimedIcon.Picture = envelope.Reward.Visual;
        rewardsClaimedText.Text = $"You got {envelope.Reward.AmountText}";
        ShowResult();
    }

    private void ShowResult()
    {
        Await(Step.Claimed);
        popupCloseButton.Active = true;
        // The envelope's animation can end while the popup is on its way out, and the panel must
        // not come back then.
        if (!Closing)
        {
            bottomGroup.Appear();
        }
    }

    private void OnAdFinished(bool success)
    {
        if (success)
        {
            // Comes before the check below, so a watched advertisement earns its envelope even if
            // the popup is gone by now.
            DailyRewardSettings.OweEnvelope(lootbox, opened);
        }

        if (!this.Exists())
        {
            return;
        }

        if (!success)
        {
            ShowResult();
            return;
        }

        rays.FadeTo(0, CardFadeSeconds);
        currentPrizeCard?.FadeTo(0, CardFadeSeconds).Then(currentPrizeCard.Destroy);
        // The delay lets the old card fade first. The lid is already off, so its animation is
        // skipped.
        Run(OfferEnvelopes(CardFadeSeconds, isOpen: true));
    }
}
