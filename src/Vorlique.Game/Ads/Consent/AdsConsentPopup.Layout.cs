/*
 * Builds the consent dialog around a new AdsConsentPopup, to which both buttons report their
 * answer.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

public sealed partial class AdsConsentPopup
{
    public static Node Build()
    {
        // Created before the dialog because the button callbacks capture it, so each dialog closes
        // its own popup and not an earlier one.
        var popup = new AdsConsentPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Video),
            Kit.Heading("Personalized ads?"),
            Kit.Paragraph("Short ads earn you coins, clothes and faster flights. May they be chosen to suit you?"),
            Kit.Caption("Your rewards are the same either way, and you can change your mind in Settings."),
            PrivacyPolicyButton.Build(),
            Kit.EvenRow(
                Kit.QuietButton("No, thanks", () => popup.ConsentButtonClicked(false)),
                Kit.MainButton("Yes, please", () => popup.ConsentButtonClicked(true))));
    }
}
