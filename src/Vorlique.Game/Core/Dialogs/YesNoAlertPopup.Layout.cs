/*
 * Lays out the yes/no dialog. The static Build makes the popup and its buttons, then hands them to
 * the protected Build, which binds the labels and nodes that the popup's setters later write to.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public partial class YesNoAlertPopup
{
    /// <param name="stacked">One answer above the other, for long ones.</param>
    public static Node Build(bool stacked)
    {
        var popup = new YesNoAlertPopup();
        var (yes, no) = (Kit.MainButton("Yes", popup.OnYesButtonPressed), Kit.QuietButton("No", popup.OnNoButtonPressed));
        var emblem = Kit.Emblem(Icons.Question, ink: Theme.DeepLilac, fill: Theme.PaleLilac);
        return popup.Build(emblem, yes, no, stacked ? Kit.Column(yes, no) : Kit.EvenRow(no, yes));
    }

    /// <param name="answers">Holds the two buttons.</param>
    protected Node Build(Node emblem, Node yes, Node no, Node answers)
    {
        (yesButton, noButton) = (yes.Bind(out yesButtonText), no.Bind(out noButtonText));
        // The out arguments fill titleText before Set runs, and the heading has a parent only once
        // the dialog holds it.
        return Kit.Dialog(
                this, emblem, Kit.Heading(out titleText), Kit.Paragraph(out bodyText), answers, Kit.CornerClose(OnCloseButtonPressed))
            .Set(_ => panel = titleText.Node.Parent!);
    }
}
