/*
 * Keeps the player's age and consent choices, in memory for the ad services and in SavedData for
 * later runs. WaitForPrivacySettings opens them for change; before that the setters do nothing.
 * ApplyPrivacyRules then settles the values in use, just before the networks are chosen. The
 * configuration can override age and consent separately, so the value in use may differ from the
 * saved one.
 */
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

public static partial class AdServices
{
    private const string OverAgeLimitKey = "age_over_kids_protection_limit";
    private const string ConsentKey = "gave_consent_to_collect_data";
    private const string AgeKey = "age_privacy";
    private const string CollectedKey = "privacy_settings_collected";
    /// <summary>
    /// What user_age holds when no age is saved, or when the configuration overrides it.
    /// </summary>
    private const int UnknownAge = 1;

    private static bool mayChangePrivacySettings;

    /// <summary>Networks may serve this player without child-directed compliance.</summary>
    public static bool age_over_kids_protection_limit { get; set; }

    public static bool consent_to_collect_data { get; set; }
    public static int user_age { get; set; } = UnknownAge;
    public static bool is_privacy_settings_collected { get; private set; }
    public static bool is_privacy_init_locked { get; private set; }

    /// <summary>
    /// False while no settings are loaded, so until then the player's choices count as given.
    /// </summary>
    private static bool IsAgeOverridden => AppConfig.settings is { override_privacy_comp: true, override_age_settings: true };
    private static bool IsConsentOverridden => AppConfig.settings is { override_privacy_comp: true, override_data_settings: true };

    /// <summary>Holds advertising back until the player's choices are known. It must run before <see cref="Init"/>.</summary>
    public static void WaitForPrivacySettings(bool lockPrivacyInit)
    {
        // Refused once the networks have been set up, because they were chosen by the privacy
        // values of that moment.
        if (ad_services_initialized || state != STATE_DISABLED)
        {
            Log.Warning("AdServices.WaitForPrivacySettings: Failed to initialize.");
            return;
        }

        is_privacy_init_locked = lockPrivacyInit;
        mayChangePrivacySettings = true;
        // CanShowAd asks for the enabled state, so no ad can start while this one lasts.
        state = STATE_WAITING_FOR_PRIVACY_SETTINGS;
        Log.Info("AdServices.WaitForPrivacySettings: Initialized successfully!");
    }

    public static void UnlockPrivacyInit() => is_privacy_init_locked = false;

    public static void SetAgeOverKidsProtectionLimit(bool isOver)
    {
        if (mayChangePrivacySettings)
        {
            // Under an override the value in use stays as it is, but the player's own answer is
            // still saved below. SetDataCollectionConsent and SetUserAge follow the same rule.
            age_over_kids_protection_limit = IsAgeOverridden ? age_over_kids_protection_limit : isOver;
            SavedData.SetFlag(OverAgeLimitKey, isOver);
        }
    }

    public static void SetDataCollectionConsent(bool consent)
    {
        if (mayChangePrivacySettings)
        {
            consent_to_collect_data = IsConsentOverridden ? consent_to_collect_data : consent;
            SavedData.SetFlag(ConsentKey, consent);
            // Comes after the new value is set, so that services already running declare the
            // current choice.
            ad_services.FindAll(service => service.state != AdService.STATE_DISABLED).ForEach(service => service.DeclarePrivacy());
        }
    }

    public static void SetUserAge(int age)
    {
        if (mayChangePrivacySettings)
        {
            user_age = IsAgeOverridden ? user_age : age;
            SavedData.SetInt(AgeKey, age);
        }
    }

    public static void PrivacySettingsCollected()
    {
        if (mayChangePrivacySettings)
        {
            is_privacy_settings_collected = true;
            SavedData.SetFlag(CollectedKey, true);
        }
    }

    private static void LoadPrivacySettings()
    {
        // Flags are read back as numbers, and anything above zero counts as true.
        age_over_kids_protection_limit = SavedData.GetInt(OverAgeLimitKey) > 0;
        consent_to_collect_data = SavedData.GetInt(ConsentKey) > 0;
        is_privacy_settings_collected = SavedData.GetInt(CollectedKey) > 0;
        user_age = SavedData.GetInt(AgeKey, UnknownAge);
    }

    private static void ApplyPrivacyRules()
    {
        // An override treats the player as under the limit and of unknown age, without touching
        // what is saved.
        if (IsAgeOverridden)
        {
            age_over_kids_protection_limit = false;
            user_age = UnknownAge;
        }

        consent_to_collect_data &= !IsConsentOverridden;
        // Consent does not hold for a player under the limit, so an age override above also ends
        // it.
        if (consent_to_collect_data && !age_over_kids_protection_limit)
        {
            // Set directly because the call below does nothing while changes are closed. When they
            // are open, it also saves the refusal and tells the running services.
            consent_to_collect_data = false;
            SetDataCollectionConsent(false);
        }

        Log.Info($"Initializing AdServices with age over {age_over_kids_protection_limit}, age {user_age}, data {consent_to_collect_data}");
    }
}
