/*
 * Shows one reward slot as a card whose lock, badge and opacity follow two facts: whether the
 * level is reached, which is kept here, and whether the slot is claimed, which the slot keeps.
 * Build binds the overlay parts and then paints them; OnLevelReached and FinalizeClaimReward each
 * change one fact and repaint. A tap does not claim by itself: it opens a popup that receives
 * FinalizeClaimReward as its action.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>One reward on the level ladder: locked, claimable or claimed.</summary>
public sealed class RewardedLevelItem(LevelRewardObject slot, int levelID, bool reached, bool free) : Component
{
    private const float Width = 372;
    private const float Height = 272;

    private Image rewardImage = null!;
    private Node lockedIndicator = null!;
    private Box claimableBackground = null!;
    private Label claimableText = null!;
    private LoopingPulseEffect loopingPulse = null!;

    public int LevelID => levelID;

    /// <summary>Whether she can claim it and loses nothing by it: the clock of a timed reward starts with the claim.</summary>
    public bool IsReady => reached && slot is { IsClaimed: false, LevelReward.Duration: 0 };

    /// <summary>The item, or an empty space of its size for a tier without a reward.</summary>
    public static Node Build(LevelRewardObject? slot, int levelID, bool reached, bool free)
    {
        if (slot is null)
        {
            return Kit.Layers().Sized(Width, Height);
        }

        var item = new RewardedLevelItem(slot, levelID, reached, free);
        var card = LevelRewardCard.Build(slot, !free, item.OnButtonClick).Fill().Bind(out item.rewardImage).Holding(
            Kit.Emblem(Icons.Lock, 64, Theme.White, Theme.SoftInk).At(Anchor.TopRight, -16, -16).As(out item.lockedIndicator),
            Kit.Badge().Padded(Insets.Symmetric(28, 6)).CenteredOn(Anchor.Top)
                .Bind(out item.claimableBackground)
                .Bind(out item.claimableText));
        // Needs the out fields of the card above, so it cannot move before it.
        item.ResolveOverlayImageStates();
        var pulse = new LoopingPulseEffect { MaxScaleOffset = new(0.04f), MinScaleOffset = default, ScaleDownTimer = 0.5f };
        return Kit.Layers(card).Sized(Width, Height).With(pulse, out item.loopingPulse).With(item);
    }

    /// <summary>Whether claiming this item is how the player gets that.</summary>
    public bool Gives(IRewardable wanted) => wanted switch
    {
        ClothingObject clothing when slot.LevelReward.Items.Contains(clothing) => true,
        TattooCategoryObject when slot.LevelReward.Type == RewardType.PrestigeTattooItemBundle => true,
        _ => wanted == slot || wanted == slot.LevelReward.RewardedObject,
    };

    public void StartPulsing() => loopingPulse.DoLoopingPulseEffect();

    /// <summary>
    /// Reward comes before the repaint, because the repaint reads IsClaimed. Running this twice
    /// grants nothing more, as the slot checks its claim first.
    /// </summary>
    public void FinalizeClaimReward()
    {
        loopingPulse.Stop();
        slot.Reward();
        ResolveOverlayImageStates();
    }

    protected override void OnEnable() => this.Listen(EventManager.OnLevelPopupIDReached, OnLevelReached);

    private void OnLevelReached(int reachedID)
    {
        if (reachedID != levelID)
        {
            return;
        }

        // The constructor parameter doubles as the item's mutable state, so IsReady and the popup
        // of a later tap see the new value.
        reached = true;
        ResolveOverlayImageStates();
        if (!slot.IsClaimed)
        {
            StartPulsing();
        }
    }

    private void OnButtonClick()
    {
        loopingPulse.Stop();
        BaseScene.Instance?.OpenPopup<LevelRewardPopup>(PopupNames.LEVEL_REWARD_POPUP_NAME, popup =>
        {
            popup.Setup(slot, reached, !free, levelID);
            popup.ActionOnClick = FinalizeClaimReward;
        });
    }

    private void ResolveOverlayImageStates()
    {
        // Lock and badge are opposites, so one of them shows at a time. The claim decides just the
        // badge's word and colour and the picture's fade: a claimed slot of a reached level reads
        // CLAIMED over a picture at 0.4 opacity.
        lockedIndicator.Active = !reached;
        claimableBackground.Node.Active = reached;
        (claimableText.Text, claimableBackground.Color) = slot.IsClaimed ? ("CLAIMED", Theme.SoftInk) : ("CLAIM", Theme.Rose);
        rewardImage.Alpha = slot.IsClaimed ? 0.4f : 1;
    }
}
