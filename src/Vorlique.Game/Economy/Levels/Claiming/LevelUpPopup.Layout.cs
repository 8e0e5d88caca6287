/*
 * Lays out the level-up dialog: badge, title, cheer, a row for the reward cards and a claim
 * button, with confetti added last.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class LevelUpPopup
{
    public static Node Build()
    {
        var popup = new LevelUpPopup();
        // The number on the badge starts empty and is written by Setup, which knows the level.
        var badge = Kit.Art(EconomyArt.Load("level-badge"))
            .Sized(480, 400)
            .Holding(Kit.Text("", Theme.Display, Theme.White).Fill().Bind(out popup.badgeText));
        return Kit.Dialog(popup,
                PrizeStage.Build(badge).Padded(0),
                Kit.Column(0, Kit.Title().Bind(out popup.titleText), Kit.Paragraph(out popup.cheerText)),
                Kit.Row().As(out popup.viewRow),
                Kit.MainButton("Claim", popup.ClaimButtonClicked),
                Kit.CornerClose(popup.Close))
            .Holding(Kit.Confetti().Bind(out popup.confetti));
    }
}
