using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>Asks before the player leaves a batch unfinished.</summary>
public sealed class QuitVotingPopup : Popup
{
    private Label titleText = null!;
    private Label bodyText = null!;
    private Label yesButtonText = null!;
    private Label noButtonText = null!;
    private Action? onYesButtonClicked;

    public static Node Build()
    {
        var popup = new QuitVotingPopup();
        return Kit.Dialog(
            popup,
            Kit.Emblem(Icons.Exit),
            Kit.Heading("Stop voting?").Bind(out popup.titleText),
            Kit.Paragraph("You keep what you have earned, but only a full round shortens a trip.").Bind(out popup.bodyText),
            Kit.EvenRow(
                Kit.QuietButton("Leave", popup.OnYesButtonPressed).Bind(out popup.yesButtonText),
                Kit.MainButton("Keep voting", popup.Close).Bind(out popup.noButtonText)),
            Kit.CornerClose(popup.Close));
    }

    public void SetTitle(string text) => titleText.Text = text;

    public void SetBodyText(string text) => bodyText.Text = text;

    public void SetYesButtonText(string text) => yesButtonText.Text = text;

    public void SetNoButtonText(string text) => noButtonText.Text = text;

    public void AddYesButtonAction(Action? action) => onYesButtonClicked += action;

    public void OnYesButtonPressed()
    {
        onYesButtonClicked?.Invoke();
        Close();
    }
}
