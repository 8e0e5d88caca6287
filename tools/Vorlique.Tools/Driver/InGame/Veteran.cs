using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Puts behind a new player what she would meet only once, so that a test can begin with its own subject.</summary>
internal static class Veteran
{
    private static readonly string[] PrivacyAnswers =
    [
        PrivacyPolicyPopup.PLAYER_PREFS_KEY,
        AdsConsentPopup.PLAYER_PREFS_KEY,
        "age_over_kids_protection_limit",
        "privacy_settings_collected",
    ];

    public static void BeforeStart()
    {
        foreach (var key in PrivacyAnswers)
        {
            Preferences.SetInt(key, 1);
        }

        FileDatabase.OnDataLoaded += FinishTutorial;
    }

    private static void FinishTutorial()
    {
        FileDatabase.OnDataLoaded -= FinishTutorial;
        TutorialState.TutorialStatus = TutorialStatus.Finish;

        // Confirming the name that she has already writes nothing to the backend.
        PlayerUsername.Username = PlayerUsername.Username;
    }
}
