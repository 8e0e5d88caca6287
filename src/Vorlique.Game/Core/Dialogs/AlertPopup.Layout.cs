using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public partial class AlertPopup
{
    /// <summary>Builds an alert around this popup. <paramref name="onPressed"/> runs when the main button is pressed.</summary>
    public Node Build(Picture icon, string title = "", string text = "", string button = "OK", Action? onPressed = null) => Kit.Dialog(
            this,
            Kit.Emblem(icon),
            Kit.Heading(title).Bind(out titleText),
            Kit.Paragraph(text).Bind(out bodyText),
            Kit.MainButton(button, onPressed + OnButtonPressed),
            Kit.CornerClose(OnCloseButtonPressed).As(out closePopupButton).Hidden())
        .Set(_ => panel = titleText.Node.Parent!);
}
