/*
 * Answers questions about the app and the device from the settings, the running host and the
 * current culture. DateTimeParse reads a text through DateCultures, which remembers a culture that
 * worked, and then lets GetValidatedDate check the result against the clock. Unreadable versions
 * and dates are logged and give -1 or the default.
 */
using System.Collections.Frozen;
using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <summary>The app's identity, version codes, the system language and tolerant dates.</summary>
public static class SystemUtils
{
    public const int MAX_DATE_DIFF_SECONDS = 7 * 24 * 60 * 60;

    private const string WrapperPrefix = "air.";
    private const string VersionFailure = "SystemUtils.ConvertVersionStringToCode(string version) - ";

    private static readonly CultureSearch DateCultures = new();

    private static readonly FrozenSet<string> Languages =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is", "en",
        "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    public static string AppVersion => GameHost.Current.AppVersion;

    public static string GetBundleID(string? bundleId = null)
    {
        var id = bundleId ?? PublisherSettings.BundleId;
        return id.StartsWith(WrapperPrefix, StringComparison.Ordinal) ? id[WrapperPrefix.Length..] : id;
    }

    /// <summary>Three digits for each part, so that 1.2.3 is 1002003; -1 for a version that has no code.</summary>
    public static int ConvertVersionStringToCode(string version)
    {
        try
        {
            return version.Split('.').Aggregate(0, (code, part) => checked(code * 1000 + int.Parse(part, CultureInfo.InvariantCulture)));
        }
        catch (FormatException)
        {
            Log.Warning($"{VersionFailure}string parameter couldn't be converted into an int");
        }
        catch (OverflowException error)
        {
            Log.Warning($"{VersionFailure}CHECKED and CAUGHT: {error}");
        }

        return -1;
    }

    /// <summary>
    /// 1002003 becomes 1_2_3. The result has three parts whatever the version had, so 1002 gives
    /// 0_1_2.
    /// </summary>
    public static string ConvertVersionCodeToString(int code) =>
        string.Create(CultureInfo.InvariantCulture, $"{code / 1_000_000}_{code / 1000 % 1000}_{code % 1000}");

    public static DateTime DateTimeParse(string text) => DateTimeParse(text, Clock.Now);

    public static DateTime DateTimeParse(string text, DateTime defaultValue)
    {
        if (DateCultures.Find<DateTime>(culture => DateTime.TryParse(text, culture, out var date) ? date : null) is { } parsed)
        {
            return GetValidatedDate(parsed, defaultValue);
        }

        Log.Info($"DateTime parse failed with error: \"{text}\" is not a date");
        return defaultValue;
    }

    /// <summary>A date that lies a week or more ahead was probably read with its day and month exchanged.</summary>
    public static DateTime GetValidatedDate(DateTime date, DateTime defaultValue)
    {
        if (IsPlausible(date))
        {
            return date;
        }

        if (date.Day > 12)
        {
            Log.Info($"GetValidatedDate failed to retrieve alternative date with error: there is no month {date.Day}");
            return defaultValue;
        }

        // Day and month change places, which is valid as both are at most 12 here. On 10 May, a
        // date read as 5 December becomes 12 May, two days ahead, and is accepted. Fractions of a
        // second are lost.
        var exchanged = new DateTime(date.Year, date.Day, date.Month, date.Hour, date.Minute, date.Second, date.Kind);
        return IsPlausible(exchanged) ? exchanged : defaultValue;
    }

    /// <summary>
    /// Order matters: a regional Chinese culture such as zh-CN must be caught before the lookup,
    /// which contains zh. Both written forms of Norwegian become no, and Croatian and Bosnian
    /// become sr.
    /// </summary>
    public static string GetSystemLanguageISOCode() => CultureInfo.CurrentUICulture switch
    {
        { TwoLetterISOLanguageName: "zh", Name: not "zh" } => "en",
        { TwoLetterISOLanguageName: "nb" or "nn" } => "no",
        { TwoLetterISOLanguageName: "hr" or "bs" } => "sr",
        { TwoLetterISOLanguageName: var code } when Languages.Contains(code) => code,
        _ => "en",
    };

    /// <summary>
    /// R keeps enough digits to read back the same value, and the invariant culture writes a
    /// decimal point on each device.
    /// </summary>
    public static string ConvertDoubleNullableToString(double? value) => value?.ToString("R", CultureInfo.InvariantCulture) ?? "";

    public static double ConvertDoubleNullableToDouble(double? value) => value ?? 0;

    public static string ConvertIntegerNullableToString(int? value) => value?.ToString(CultureInfo.InvariantCulture) ?? "";

    public static int ConvertIntegerNullableToInteger(int? value) => value ?? 0;

    /// <summary>Capital letters and digits, drawn uniformly.</summary>
    internal static string RandomId(int length) => Dice.Source.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789", length);

    /// <summary>
    /// Past dates pass however old they are, since their difference is negative.
    /// </summary>
    private static bool IsPlausible(DateTime date) => (date - Clock.Now).TotalSeconds < MAX_DATE_DIFF_SECONDS;
}
