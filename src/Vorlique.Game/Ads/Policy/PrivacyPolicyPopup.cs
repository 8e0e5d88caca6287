/*
 * Asks the player to accept the privacy policy and remembers the answer in saved data. Accepting
 * stores the flag, announces it, opens the ads consent popup and closes this one;
 * PrivacyPolicyLoadingCondition polls the same flag.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

/// <summary>The first thing that a new player sees: the game starts only once the privacy policy is accepted.</summary>
public sealed class PrivacyPolicyPopup : Popup
{
    public const string PLAYER_PREFS_KEY = "PrivacyAccepted";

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

    /// <summary>
    /// A click beside the dialog must not dismiss it, since that would leave the policy unaccepted.
    /// </summary>
    public static void Open() =>
        BaseScene.Instance?.OpenPopup<PrivacyPolicyPopup>(PopupNames.PRIVACY_POLICY_POPUP_NAME, closeOnBackgroundClick: false);

    public static bool PrivacyAccepted() => SavedData.GetFlag(PLAYER_PREFS_KEY);

    public static void SetPrivacyAccepted(bool value)
    {
        // Saved before the event, so that listeners calling PrivacyAccepted see the new value.
        SavedData.SetFlag(PLAYER_PREFS_KEY, value);
        EventManager.PrivacyPolicyAccepted();
    }

    public void CloseAndOpenAdsConsentPopup()
    {
        // Ignores further clicks while the popup is closing, which would announce acceptance and
        // open the consent popup again.
        if (!Closing)
        {
            SetPrivacyAccepted(true);
            AdsConsentPopup.Open();
            Close();
        }
    }
}
