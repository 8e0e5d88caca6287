/*
 * Asks the player a question with two answers and reports the outcome through callbacks. Build
 * creates the node tree and fills the label and button fields, so it must run before any setter. A
 * press on either button goes through Answer, which runs that button's actions and then closes the
 * popup, while the corner button only closes it. Ask wraps all this for the common case and hears
 * the outcome through onClose.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public enum FontStyle
{
    Normal,
    Bold,
    Italic,
    BoldAndItalic,
}

/// <summary>A question with two answers. The close button and the backdrop give neither.</summary>
public class YesNoAlertPopup : Popup
{
    private Label titleText = null!;
    private Label bodyText = null!;
    private Label yesButtonText = null!;
    private Label noButtonText = null!;
    private Node yesButton = null!;
    private Node noButton = null!;
    private Node panel = null!;
    private Action? onYesButtonClicked;
    private Action? onNoButtonClicked;

    /// <param name="stacked">One answer above the other, for long ones.</param>
    public static Node Build(bool stacked)
    {
        var popup = new YesNoAlertPopup();
        var (yes, no) = (Kit.MainButton("Yes", popup.OnYesButtonPressed), Kit.QuietButton("No", popup.OnNoButtonPressed));
        var emblem = Kit.Emblem(Icons.Question, ink: Theme.DeepLilac, fill: Theme.PaleLilac);
        // Stacked puts yes on top; side by side puts no first, on the left.
        return popup.Build(emblem, yes, no, stacked ? Kit.Column(yes, no) : Kit.EvenRow(no, yes));
    }

    /// <summary>Opens the stock question in the current scene.</summary>
    /// <param name="onNo">Follows every way of dismissing it without a yes.</param>
    /// <param name="stacked">One answer above the other. The backdrop does not close it.</param>
    public static YesNoAlertPopup? Ask(
        string title, string text, Action? onYes, Action? onNo = null, string yes = "Yes", string no = "No", bool stacked = false)
    {
        // Without a scene, or when no popup opens, question stays null: every call below is
        // skipped, neither callback runs and the caller gets null.
        var question = BaseScene.Instance?.OpenPopup<YesNoAlertPopup>(
            stacked ? PopupNames.YES_NO_TOP_DOWN_ALERT_POPUP_NAME : PopupNames.YES_NO_ALERT_POPUP_NAME, closeOnBackgroundClick: !stacked);
        question?.SetTitle(title);
        question?.SetBodyText(text);
        question?.SetYesButtonText(yes);
        question?.SetNoButtonText(no);
        // The outcome starts as no, and only the yes button changes it. The no button, the corner
        // button and a backdrop click therefore all end in onNo when the popup closes. With a null
        // onYes, a yes runs nothing.
        var answer = onNo;
        question?.AddYesButtonAction(() => answer = onYes);
        question?.onClose += () => answer?.Invoke();
        return question;
    }

    public void SetTitle(string text) => titleText.Text = text;

    public void SetBodyText(string text) => bodyText.Text = text;

    /// <summary>
    /// The button's node takes the caption as its name too, so a lookup by name has to use the
    /// current text.
    /// </summary>
    public void SetYesButtonText(string text) => yesButton.Name = yesButtonText.Text = text;

    public void SetNoButtonText(string text) => noButton.Name = noButtonText.Text = text;

    public void AddYesButtonAction(Action? action) => onYesButtonClicked += action;

    public void AddNoButtonAction(Action? action) => onNoButtonClicked += action;

    /// <summary>
    /// On a popup opened by Ask this also drops the handler that records the yes, so a yes would
    /// then run onNo.
    /// </summary>
    public void ClearYesButtonActions() => onYesButtonClicked = null;

    public void ClearNoButtonActions() => onNoButtonClicked = null;

    /// <summary>The dialog grows with its text by itself; this makes it at least so high.</summary>
    public void SetHeight(float height) => panel.AtLeastHigh(height);

    public void SetWidth(float width) => panel.Width = width;

    public void DisableYesButtonObject() => yesButton.Active = false;

    public void DisableNoButtonObject() => noButton.Active = false;

    /// <summary>
    /// Both captions get a copy of the yes caption's style, so whatever else sets the no caption
    /// apart is replaced. BoldAndItalic passes both tests; Italic gives a regular weight with
    /// Italic true.
    /// </summary>
    public void SetButtonTextFontStyle(FontStyle style) => yesButtonText.Style = noButtonText.Style = yesButtonText.Style with
    {
        Weight = style is FontStyle.Bold or FontStyle.BoldAndItalic ? FontWeight.Bold : FontWeight.Regular,
        Italic = style is FontStyle.Italic or FontStyle.BoldAndItalic,
    };

    public void OnYesButtonPressed() => Answer(onYesButtonClicked);

    public void OnNoButtonPressed() => Answer(onNoButtonClicked);

    public void OnCloseButtonPressed() => Close();

    /// <param name="answers">Holds the two buttons.</param>
    protected Node Build(Node emblem, Node yes, Node no, Node answers)
    {
        (yesButton, noButton) = (yes.Bind(out yesButtonText), no.Bind(out noButtonText));
        return Kit.Dialog(
                this, emblem, Kit.Heading(out titleText), Kit.Paragraph(out bodyText), answers, Kit.CornerClose(OnCloseButtonPressed))
            .Set(_ => panel = titleText.Node.Parent!);
    }

    private void Answer(Action? actions)
    {
        // The actions run before Close because Close raises onClose, where Ask reads the answer
        // that the yes action has just set.
        Log.Guard(actions);
        Close();
    }
}
