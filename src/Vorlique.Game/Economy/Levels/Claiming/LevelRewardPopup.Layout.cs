/*
 * Lays out the dialog for one level reward and stores the parts that Setup later fills in the
 * popup's fields.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class LevelRewardPopup
{
    public static Node Build()
    {
        // The popup comes first because the out arguments below write straight into its fields.
        var popup = new LevelRewardPopup();
        var padlock = Kit.Emblem(Icons.Lock, 104, Theme.White, Theme.SoftInk).At(Anchor.TopRight, 24).As(out popup.lockedOverlay);
        return Kit.Dialog(popup,
            Kit.Heading(out popup.levelRequiredText),
            PrizeStage.Build(Kit.Icon(null, 320).Bind(out popup.rewardImage).Holding(padlock)).Padded(40),
            Kit.Column(16).As(out popup.details),
            Kit.MainButton("CLAIM", popup.NextButtonClicked).Bind(out popup.claimButton).Bind(out popup.claimText),
            Kit.CornerClose(popup.Close));
    }
}
