using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>A message with one button.</summary>
public class AlertPopup : Popup
{
    private Label titleText = null!;
    private Label bodyText = null!;
    private Node panel = null!;
    private Node closePopupButton = null!;

    /// <summary>Opens the stock alert in the current scene. <paramref name="onClose"/> follows any way of dismissing it.</summary>
    public static AlertPopup? Show(string title, string text, Action? onClose = null, bool closeOnBackgroundClick = true) =>
        BaseScene.Instance?.OpenPopup<AlertPopup>(
            PopupNames.ALERT_POPUP_NAME,
            popup =>
            {
                popup.SetTitle(title);
                popup.SetText(text);
                popup.onClose += onClose;
            },
            closeOnBackgroundClick: closeOnBackgroundClick);

    /// <summary>Builds an alert around this popup. <paramref name="onPressed"/> runs when the main button is pressed.</summary>
    public Node Build(Picture icon, string title = "", string text = "", string button = "OK", Action? onPressed = null) => Kit.Dialog(
            this,
            Kit.Emblem(icon),
            Kit.Heading(title).Bind(out titleText),
            Kit.Paragraph(text).Bind(out bodyText),
            Kit.MainButton(button, onPressed + OnButtonPressed).AnsweringEscape(),
            Kit.CornerClose(OnCloseButtonPressed).As(out closePopupButton).Hidden())
        .Set(_ => panel = titleText.Node.Parent!);

    public void SetTitle(string text) => titleText.Text = text;

    public void SetText(string text) => bodyText.Text = text;

    /// <summary>The dialog grows with its text by itself; this makes it at least so high.</summary>
    public void SetHeight(float height) => panel.AtLeastHigh(height);

    public void DisplayClosePopupButton(bool value) => closePopupButton.Active = value;

    public virtual void OnButtonPressed() => Close();

    public void OnCloseButtonPressed() => Close();
}
