/*
 * Shows one level reward in a dialog with a claim button. Build makes the nodes and binds them to
 * the fields, then Setup fills them for a slot. A press on the button plays the effects and closes
 * the popup; the reward itself is not granted here but left to ActionOnClick, which runs on
 * closing.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Explains one level reward and, on the level screen, claims it.</summary>
public sealed class LevelRewardPopup : Popup
{
    /// <summary>
    /// Keeps the popup open while the currency flies from the picture; rewards of other kinds close
    /// it with a delay of 0.
    /// </summary>
    private const float CurrencyFlightSeconds = 0.5f;

    /// <summary>
    /// This and the other node fields are null until Build binds them, so Setup may run only on a
    /// built popup.
    /// </summary>
    private Image rewardImage = null!;
    private Label levelRequiredText = null!;
    private Node details = null!;
    private Node lockedOverlay = null!;
    private Button claimButton = null!;
    private Label claimText = null!;
    private RewardType rewardType;
    /// <summary>
    /// Is not reset, so a second press during the half second of flight can't add the claim again.
    /// </summary>
    private bool buttonClicked;

    /// <summary>Runs once, after the claim button was pressed.</summary>
    public Action? ActionOnClick { get; set; }

    public static Node Build()
    {
        var popup = new LevelRewardPopup();
        var padlock = Kit.Emblem(Icons.Lock, 104, Theme.White, Theme.SoftInk).At(Anchor.TopRight, 24).As(out popup.lockedOverlay);
        return Kit.Dialog(popup,
            Kit.Heading(out popup.levelRequiredText),
            PrizeStage.Build(Kit.Icon(null, 320).Bind(out popup.rewardImage).Holding(padlock)).Padded(40),
            Kit.Column(16).As(out popup.details),
            Kit.MainButton("CLAIM", popup.NextButtonClicked).Bind(out popup.claimButton).Bind(out popup.claimText),
            Kit.CornerClose(popup.Close));
    }

    /// <summary>
    /// The padlock depends on the level alone, the button also on the claim. A reached, claimed
    /// slot has no padlock and a disabled CLAIMED button; an unreached, unclaimed one has the
    /// padlock and a disabled CLAIM button.
    /// </summary>
    public void Setup(LevelRewardObject slot, bool hasReached, bool isPremium, int levelRequired)
    {
        rewardType = slot.LevelReward.Type;
        levelRequiredText.Text = Invariant($"Level {levelRequired}");
        rewardImage.Picture = LevelRewardCard.PictureOf(slot);
        details.Holding(LevelRewardPopupRewardsController.Describe(slot));
        lockedOverlay.Active = !hasReached;

        var kind = isPremium ? ButtonKind.Prize : ButtonKind.Main;
        claimButton.Node.Get<ButtonLook>()!.Kind = kind;
        claimButton.Interactable = hasReached && !slot.IsClaimed;
        (claimText.Text, claimText.Color) = (slot.IsClaimed ? "CLAIMED" : "CLAIM", kind.Ink);
    }

    /// <summary>
    /// Hides the whole button, whatever Setup decided about it; the level-up popup does so to use
    /// this dialog for explanation only.
    /// </summary>
    public void DecideBottomButtonState(bool shown) => claimButton.Node.Active = shown;

    /// <summary>
    /// ActionOnClick is read at the press, so it must be set before; if it is null, the popup just
    /// closes.
    /// </summary>
    public void NextButtonClicked()
    {
        if (buttonClicked)
        {
            return;
        }

        buttonClicked = true;
        SoundManager.Instance.Play(Sound.Reward);
        CurrencyEffect.CreateEffect(rewardType, rewardImage.Node);

        // Closing the popup while the currency flies must not undo the claim.
        onClose += ActionOnClick;
        Tween.Delay(Node, rewardType.IsCurrency() ? CurrencyFlightSeconds : 0, Close);
    }
}
