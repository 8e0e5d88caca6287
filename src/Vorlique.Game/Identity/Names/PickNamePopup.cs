using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Identity;

/// <summary>Asks for the name that other players will see, and suggests one. Only an accepted name closes it.</summary>
public sealed partial class PickNamePopup : Popup
{
    private readonly UsernameFilter filter = new();
    private Node keyboardRoom = null!;
    private TextField inputField = null!;
    private Node badInputIndicator = null!;
    private Label warningText = null!;
    private Button continueButton = null!;
    private bool nameIsValid;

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

        PlayerUsername.Username = inputField.Text;
        Close();
        TutorialState.Reach(TutorialStatus.UsernamePicked);
    }

    public void RandomizeName()
    {
        inputField.Text = Dice.Pick(Enum.GetNames<FakeModelNames>());
        inputField.SelectAll();
    }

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
        var covered = keyboard - BottomMenu.BottomMenuHeight + ScreenSafeAreaHelper.BottomNotchHeight();
        keyboardRoom.Active = keyboard > 0 && covered > 0;
        if (keyboardRoom.Active)
        {
            var otherContent = keyboardRoom.Parent!.Height - keyboardRoom.Height;
            keyboardRoom.Sized(height: MathF.Max(0, MathF.Min(covered, Node.Height - otherContent)));
        }
    }
}
