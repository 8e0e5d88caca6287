using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public sealed partial class YesNoAlertPopup
{
    /// <param name="stacked">One answer above the other, for long ones.</param>
    public static Node Build(bool stacked)
    {
        var popup = new YesNoAlertPopup();
        popup.yesButton = Kit.MainButton("Yes", popup.OnYesButtonPressed).Bind(out popup.yesButtonText);
        popup.noButton = Kit.QuietButton("No", popup.OnNoButtonPressed).Bind(out popup.noButtonText);
        return Kit.Dialog(
                popup,
                Kit.Emblem(Icons.Question, ink: Theme.DeepLilac, fill: Theme.PaleLilac),
                Kit.Heading(out popup.titleText),
                Kit.Paragraph(out popup.bodyText),
                stacked ? Kit.Column(popup.yesButton, popup.noButton) : Kit.EvenRow(popup.noButton, popup.yesButton),
                Kit.CornerClose(popup.OnCloseButtonPressed))
            .Set(_ => popup.panel = popup.titleText.Node.Parent!);
    }
}
