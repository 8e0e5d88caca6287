/*
 * Builds the daily bonus dialog and binds its changing parts to the popup's fields. The popup
 * object is created first, since the buttons call its methods and the out arguments fill it. The
 * holders for the box and the week are left empty here.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class DailyRewardSimplifiedPopup
{
    public static Node Build()
    {
        var popup = new DailyRewardSimplifiedPopup();
        // The claim button, repair button and streak text fill one shared slot; only the text
        // starts hidden, so the popup has to choose which button shows.
        return Kit.Dialog(popup,
                Kit.Title("Daily Bonus"),
                PrizeStage.Build(Kit.Column().As(out popup.boxHolder)).Padded(0),
                Kit.Row(16).As(out popup.weekRow),
                Kit.Row(
                    Kit.Icon(Icons.Calendar, color: Theme.Rose),
                    Kit.Bar().Flexible().Bind(out popup.monthDaySlider),
                    Kit.Text("", Theme.Strong).Bind(out popup.monthDayText)),
                Kit.Paragraph(out popup.messageText),
                Kit.Layers(
                        Kit.MainButton("Claim", popup.BTN_Claim).Fill().As(out popup.claimButton),
                        Kit.MainButton("Repair streak", popup.BTN_ClaimByAdWatch, Icons.Video).Fill().As(out popup.adButton),
                        Kit.Title().Tinted(Theme.Rose).With(new PopIn(fromScale: 0.3f)).Fill().Hidden().As(out popup.streakText))
                    .Sized(height: Theme.ButtonHeight),
                Kit.CornerClose(popup.Close).As(out popup.closeButton))
            .Holding(Kit.Confetti().Bind(out popup.confetti));
    }
}
