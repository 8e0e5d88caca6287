/*
 * Lets the player type a name or draw a suggested one, and judges the text as it changes.
 * OnInputChanged asks the filter and sets nameIsValid, the message, the alert icon and the
 * Continue button together. Confirming, by button or by submitting the field, reads that flag,
 * stores the name through PlayerUsername, closes the popup and moves the tutorial on. OnFrame
 * works apart from this and makes room for an on-screen keyboard.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using static Vorlique.Protocol.UsernameFilter;

namespace Vorlique.Game.Identity;

/// <summary>Asks for the name that other players will see, and suggests one. Only an accepted name closes it.</summary>
public sealed class PickNamePopup : Popup
{
    /// <summary>Above the longest name, so that the player is told why hers is refused.</summary>
    private const int FieldLimit = 30;

    private static readonly string Rules = "Name can only contain letters and must be non-offensive! "
        + FormattableString.Invariant($"Name should be between {MinimumNameLength} and {MaximumNameLength} letters");

    private readonly UsernameFilter filter = new();
    private Node keyboardRoom = null!;
    private TextField inputField = null!;
    private Node badInputIndicator = null!;
    private Label warningText = null!;
    private Button continueButton = null!;
    /// <summary>
    /// The verdict on the text last given to OnInputChanged. Confirming relies on it and does not
    /// run the filter again, so the two must stay in step.
    /// </summary>
    private bool nameIsValid;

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
        popup.inputField.KeepsFocus = true; // After a refused name she types another.
        popup.inputField.Changed += popup.OnInputChanged;
        // Submitting goes round the button, so its disabled state does not help here; the handler
        // checks nameIsValid itself.
        popup.inputField.Submitted += _ => popup.OnContinueButtonPressed();
        return dialog;
    }

    public void OnInputChanged(string currentInput)
    {
        var verdict = filter.InputIsSafe(currentInput);
        nameIsValid = verdict == InputRejectionReason.None;
        warningText.Text = verdict switch
        {
            InputRejectionReason.None => "Nice to meet you!",
            InputRejectionReason.TooShort => "Too short",
            InputRejectionReason.TooLong => "Too long",
            InputRejectionReason.InvalidCharacters => "No special characters!",
            _ => "Choose another one",
        };
        warningText.Color = nameIsValid ? Theme.DeepMint : Theme.DeepRose;
        badInputIndicator.Active = !nameIsValid;
        continueButton.Interactable = nameIsValid;
    }

    public void OnContinueButtonPressed()
    {
        if (!nameIsValid || Closing)
        {
            return;
        }

        // Stored before closing, so that callbacks waiting on onClose already find the new name.
        PlayerUsername.Username = inputField.Text;
        Close();
        TutorialState.Reach(TutorialStatus.UsernamePicked);
    }

    /// <summary>
    /// The member names of the enum are the stock of suggestions, so adding a member adds a
    /// suggestion.
    /// </summary>
    public void RandomizeName() => inputField.Suggest(Dice.Pick(Enum.GetNames<FakeModelNames>()));

    /// <summary>
    /// Judges the starting text, so that message, icon and button agree with the field before the
    /// first edit.
    /// </summary>
    protected override void OnWake() => OnInputChanged(inputField.Text);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        RandomizeName();
    }

    /// <summary>The dialog grows by the height of an on-screen keyboard, which lifts the field clear of it.</summary>
    protected override void OnFrame()
    {
        var keyboard = MobileKeyboardExtensions.GetRelativeKeyboardHeight(Node, includeInput: true);
        // Only the part of the keyboard that rises above the bottom menu matters. With a keyboard
        // of 900, a menu of 200 and a notch of 50, 750 is covered.
        var covered = keyboard - BottomMenu.BottomMenuHeight + ScreenSafeAreaHelper.BottomNotchHeight();
        keyboardRoom.Active = keyboard > 0 && covered > 0;
        if (keyboardRoom.Active)
        {
            // The room's own height is taken out first; otherwise the last frame's room would
            // count as content and the size would swing from frame to frame. Content taller than
            // the node leaves a room of 0.
            var otherContent = keyboardRoom.Parent!.Height - keyboardRoom.Height;
            keyboardRoom.Sized(height: MathF.Max(0, MathF.Min(covered, Node.Height - otherContent)));
        }
    }
}
