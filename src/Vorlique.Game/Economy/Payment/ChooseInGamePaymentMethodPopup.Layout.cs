using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class ChooseInGamePaymentMethodPopup
{
    public static Node Build()
    {
        var popup = new ChooseInGamePaymentMethodPopup();
        var dialog = Kit.Dialog(popup,
            Kit.Emblem(Icons.Skip),
            Kit.Heading(out popup.labelText),
            Kit.Paragraph("How would you like to pay?"),
            Kit.Column().As(out popup.buttonHolder),
            Kit.CornerClose(popup.Close));

        // Nothing is dimmed behind it, and the city's list is of the same paper.
        popup.buttonHolder.Parent!.Bordered(Theme.Lilac, 6);
        return dialog;
    }
}
