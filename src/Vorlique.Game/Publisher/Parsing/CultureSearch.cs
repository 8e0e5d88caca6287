using System.Globalization;

namespace Vorlique.Game.Publisher;

/// <summary>Reads text written in an unknown culture: tries the device's, then the last that worked, then every other.</summary>
internal sealed class CultureSearch
{
    private CultureInfo? lastUseful;

    public T? Find<T>(Func<CultureInfo, T?> parse)
        where T : struct
    {
        if ((parse(CultureInfo.CurrentCulture) ?? (lastUseful is null ? null : parse(lastUseful))) is { } known)
        {
            return known;
        }

        foreach (var culture in CultureInfo.GetCultures(CultureTypes.AllCultures))
        {
            if (parse(culture) is { } value)
            {
                lastUseful = culture;
                return value;
            }
        }

        return null;
    }
}
