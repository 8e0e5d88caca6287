using System.Text.RegularExpressions;

namespace Vorlique.Game.Publisher;

public static partial class UriExtensions
{
    [GeneratedRegex(@"[?&](\w[\w.]*)=([^?&]+)")]
    private static partial Regex Parameter { get; }

    /// <summary>The query's values, still escaped. Null when it names a key twice.</summary>
    public static IReadOnlyDictionary<string, string>? ParseQueryString(this Uri link)
    {
        var query = new Dictionary<string, string>();
        return Parameter.Matches(link.PathAndQuery).All(match => query.TryAdd(match.Groups[1].Value, match.Groups[2].Value)) ? query : null;
    }

    /// <summary>Slashes at either end do not count; case does.</summary>
    public static bool HasRoute(this Uri link, string route) => link.AbsolutePath.Trim('/') == route.Trim('/');
}
