/*
 * Stores each switch as the mere presence of a preference key. GetSettingState compares that
 * presence with the default, and ToggleSettingState adds or deletes the key. SetSettingState
 * toggles only on a real change, and both ways of writing end in SettingChanged, which tells the
 * listeners.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The player's settings on this device. A setting's key exists only while it differs from its default.</summary>
public static class Settings
{
    private const string PreferenceKeyPrefix = "settings_";

    public static readonly GameEvent<Setting, bool> OnSettingChanged = new(survivesReset: true);

    public static bool GetSettingState(Setting setting)
    {
        if (setting == Setting.None)
        {
            Log.Warning($"No setting defined: {setting}");
            return true;
        }

        var onByDefault = setting != Setting.PersonalizeAds;
        // A key turns the default round: Music with a key is off, PersonalizeAds with a key is on.
        return onByDefault != Preferences.Has(GetFormattedPreferenceKey(setting));
    }

    /// <summary>Announces the state even when it does not change.</summary>
    public static void SetSettingState(Setting setting, bool state)
    {
        if (state == GetSettingState(setting))
        {
            SettingChanged(setting, state);
        }
        else
        {
            ToggleSettingState(setting);
        }
    }

    public static void ToggleSettingState(Setting setting)
    {
        var key = GetFormattedPreferenceKey(setting);
        if (Preferences.Has(key))
        {
            Preferences.Delete(key);
        }
        else
        {
            // The 0 carries no meaning here, since only the key's presence is read.
            Preferences.SetInt(key, 0);
        }

        SettingChanged(setting, GetSettingState(setting));
    }

    public static string GetFormattedPreferenceKey(Setting setting) => PreferenceKeyPrefix + setting;

    public static void SettingChanged(Setting setting, bool state) => OnSettingChanged.Raise(setting, state);
}
