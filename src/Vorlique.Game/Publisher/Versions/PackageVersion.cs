using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorlique.Game.Publisher;

/// <summary>A version that the build declares. Only a package's own record has a date.</summary>
public sealed partial record PackageVersion(string name, string version, DateOnly? date = null)
{
    [GeneratedRegex(@"\p{Lu}\p{Ll}")]
    private static partial Regex WordStart { get; }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{name}: {version} {date:MMMM dd, yyyy}");

    /// <summary>"WidgetTools" becomes "Widget Tools Package".</summary>
    public string GetFormattedName() => $"{WordStart.Replace(name, " $0").Replace("Package", "", StringComparison.Ordinal)} Package".Trim();
}
