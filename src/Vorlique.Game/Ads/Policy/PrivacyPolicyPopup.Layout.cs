/*
 * Lays out the welcome dialog. The link opens the policy for reading without accepting it; only
 * the main button leads on to CloseAndOpenAdsConsentPopup, which stores the acceptance.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

public sealed partial class PrivacyPolicyPopup
{
    public static Node Build()
    {
        var popup = new PrivacyPolicyPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Shield),
            Kit.Heading("Welcome to Vorlique!"),
            Kit.Paragraph("We keep your progress safe and show the looks you enter to other players. Our privacy policy says how."),
            PrivacyPolicyButton.Build(),
            Kit.MainButton("Accept", popup.CloseAndOpenAdsConsentPopup));
    }
}
