/*
 * Holds a version interval; with Min above Max it contains nothing.
 */
namespace Vorlique.Game.Wardrobe;

public sealed record VersionRange(int Min = 0, int Max = 999)
{
    public static VersionRange All { get; } = new();

    public bool Contains(int version) => Min <= version && version <= Max;
}
