using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Wardrobe;

/// <summary>What every entry of the catalogue has: an id, a name and the settings versions in which it is live.</summary>
public abstract class CatalogueObject : IIdentifiable, IDatabaseAppVersionLockable
{
    public int Id { get; internal set; }

    public string Name { get; internal set; } = "";

    public VersionRange Versions { get; internal set; } = VersionRange.All;

    public int MinimumDatabaseAppVersion => Versions.Min;

    public int MaximumDatabaseAppVersion => Versions.Max;

    public bool CorrectVersion() => Versions.Contains(MultiplayerSettings.SettingsDescriptionID);

    public override string ToString() => $"{Name} ({Id})";
}

public sealed record VersionRange(int Min = 0, int Max = 999)
{
    public static VersionRange All { get; } = new();

    public bool Contains(int version) => Min <= version && version <= Max;
}
