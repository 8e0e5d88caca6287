/*
 * Takes a lone kind of separator as the decimal mark and asks CultureSearch only when both point
 * and comma occur; a text that cannot be read is logged and gives the caller's default.
 */
using System.Globalization;

namespace Vorlique.Game.Publisher;

/// <summary>Reads numbers that were written with either a decimal point or a decimal comma.</summary>
public static class MathUtils
{
    private const NumberStyles Grouped = NumberStyles.Float | NumberStyles.AllowThousands;

    private static readonly CultureSearch Cultures = new();

    public static double ParseDouble(string text, double defaultValue) => Parse<double>(text, nameof(ParseDouble)) ?? defaultValue;

    /// <summary>
    /// Unlike ParseDouble, this also replaces NaN, which the text "NaN" yields.
    /// </summary>
    public static float ParseFloat(string text, float defaultValue) =>
        Parse<float>(text, nameof(ParseFloat)) is { } value && !float.IsNaN(value) ? value : defaultValue;

    private static T? Parse<T>(string text, string operation)
        where T : struct, INumber<T>
    {
        // "1.234,56" goes through the cultures, and a German one reads 1234.56, while "1,234"
        // becomes 1.234. "1,234,567" turns into "1.234.567", which fails.
        var parsed = text.Contains('.') && text.Contains(',')
            ? Cultures.Find<T>(culture => T.TryParse(text, Grouped, culture, out var value) ? value : null)
            : T.TryParse(text.Replace(',', '.'), NumberStyles.Any, CultureInfo.InvariantCulture, out var plain) ? plain : null;
        if (parsed is null)
        {
            Log.Info($"{operation} parse failed with error: \"{text}\" is not a number");
        }

        return parsed;
    }
}
