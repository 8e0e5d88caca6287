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
