using System.Globalization;

namespace Vorlique.Services.Web;

/// <summary>Writes URL parameters so that no value can add, end or replace another.</summary>
public static class QueryString
{
    /// <summary>The pairs as "a=1&amp;b=2", in order, each value escaped. A pair whose value is null is left out.</summary>
    public static string Of(params IEnumerable<(string Name, object? Value)> pairs) =>
        string.Join('&', pairs.Where(pair => pair.Value is not null).Select(pair => $"{pair.Name}={Escape(pair.Value)}"));

    private static string Escape(object? value) => Uri.EscapeDataString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
}
