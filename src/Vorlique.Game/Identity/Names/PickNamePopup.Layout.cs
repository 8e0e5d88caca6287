/*
 * Builds the dialog in which the player types a name and wires its controls to the popup's own
 * handlers. Build creates the popup first, so that the layout calls can store the field, labels
 * and buttons in it as they go, and joins the events last, once the field exists. From then on a
 * change of text goes to OnInputChanged, and submitting the field takes the same path as the
 * Continue button.
 */
using Vorlique.Game.Ui;
using static Vorlique.Protocol.UsernameFilter;

namespace Vorlique.Game.Identity;

public sealed partial class PickNamePopup
{
    /// <summary>Above the longest name, so that the player is told why hers is refused.</summary>
    private const int FieldLimit = 30;

    /// <summary>
    /// The limits come from the filter's constants, so the caption follows them when they change.
    /// </summary>
    private static readonly string Rules = "Name can only contain letters and must be non-offensive! "
        + FormattableString.Invariant($"Name should be between {MinimumNameLength} and {MaximumNameLength} letters");

    public static Node Build()
    {
        var popup = new PickNamePopup();
        var dialog = Kit.Dialog(popup,
            Kit.Emblem(Icons.Person),
            Kit.Heading("What's your name?"),
            Kit.Paragraph("Other players will see it beside your looks."),
            Kit.Row(
                Kit.Field("Your name", FieldLimit).Flexible().Bind(out popup.inputField),
                Kit.IconButton("Suggest a name", Icons.Refresh, popup.RandomizeName, ButtonKind.Quiet, Theme.ButtonHeight)),
            Kit.Row(
                12,
                Kit.Icon(Icons.Alert, 44, Theme.DeepRose).As(out popup.badInputIndicator),
                Kit.Text("", Theme.Strong).OneLine().Bind(out popup.warningText)),
            Kit.Caption(Rules),
            Kit.MainButton("Continue", popup.OnContinueButtonPressed).Bind(out popup.continueButton),
            new Node("Keyboard room").Hidden().As(out popup.keyboardRoom));
        popup.inputField.Changed += popup.OnInputChanged;
        popup.inputField.Submitted += _ => popup.OnContinueButtonPressed();
        return dialog;
    }
}
