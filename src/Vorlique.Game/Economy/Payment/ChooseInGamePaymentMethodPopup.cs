using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>Offers several ways to pay for one thing. A result does not close it; the caller or a lapsed offer does.</summary>
public sealed class ChooseInGamePaymentMethodPopup : Popup
{
    private Node buttonHolder = null!;
    private Label labelText = null!;
    private Label effectText = null!;
    private PaymentStillAccepted? paymentStillAccepted;

    /// <summary>True while the offer may still be paid.</summary>
    public delegate bool PaymentStillAccepted();

    /// <summary>Tells what a payment would bring her now.</summary>
    public Func<string> Effect { get; set; } = () => "";

    public static Node Build()
    {
        var popup = new ChooseInGamePaymentMethodPopup();
        var dialog = Kit.Dialog(popup,
            Kit.Emblem(Icons.Skip),
            Kit.Heading(out popup.labelText),
            Kit.Paragraph(out popup.effectText),
            Kit.Column().As(out popup.buttonHolder),
            Kit.CornerClose(popup.Close));

        // Nothing is dimmed behind it, and the city's list is of the same paper.
        popup.buttonHolder.Parent!.Bordered(Theme.Lilac, 6);
        return dialog;
    }

    public void Setup(
        IEnumerable<(ContentLockType Type, int Price)> paymentOptions,
        string locationID,
        string label,
        Action<ContentLockType, bool>? onPaymentMade,
        PaymentStillAccepted? paymentStillAccepted)
    {
        labelText.Text = label;
        this.paymentStillAccepted = paymentStillAccepted;
        foreach (var (type, price) in paymentOptions)
        {
            var method = new InGamePaymentMethodButton(type, price, locationID, paymentStillAccepted, success =>
            {
                onPaymentMade?.Invoke(type, success);
                GameAnalytics.Send("payment_made", ("success", success), ("location", locationID), ("type", type));
            });
            buttonHolder.Holding(method.Build());
        }
    }

    protected override void OnFrame()
    {
        if (paymentStillAccepted?.Invoke() == false)
        {
            Close();
            return;
        }

        effectText.Text = Effect();
    }
}
