namespace Vorlique.Game.Wardrobe;

/// <summary>Content that is live only while the published settings version lies within its bounds, both inclusive.</summary>
public interface IDatabaseAppVersionLockable
{
    int MinimumDatabaseAppVersion { get; }

    int MaximumDatabaseAppVersion { get; }

    bool CorrectVersion();
}
