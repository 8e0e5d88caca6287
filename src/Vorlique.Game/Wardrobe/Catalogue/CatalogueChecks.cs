/*
 * Extends ContentPlace with checks that hand back the value they accept, so a converter can check
 * a field while assigning it.
 */
using System.Diagnostics.CodeAnalysis;
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>The checks of a content record's fields that need the catalogue's art or types.</summary>
internal static class CatalogueChecks
{
    /// <summary>
    /// Null passes unchecked, for records that may leave their picture out.
    /// </summary>
    [return: NotNullIfNotNull(nameof(path))]
    public static string? Picture(this ContentPlace place, string? path, string field = "picture") =>
        path is null || AssetBundleWrapper.HasPicture(path) ? path : throw place.Mistake(field, $"there is no picture \"{path}\"");

    /// <summary>
    /// Equal ends are allowed, and a missing range becomes VersionRange.All.
    /// </summary>
    public static VersionRange Versions(this ContentPlace place, VersionRange? versions)
    {
        place.Require(versions is null || versions.Min <= versions.Max, "versions", "the minimum is above the maximum");
        return versions ?? VersionRange.All;
    }
}
