namespace Vorlique.Game.Competition;

/// <summary>The results scene.</summary>
public sealed partial class CompetitionCompletedManager : Component
{
    /// <summary>The ended entry to show; set before the scene loads.</summary>
    public static CompetitionEntrySaveData? CurrentEntrySaveData { get; set; }
}
