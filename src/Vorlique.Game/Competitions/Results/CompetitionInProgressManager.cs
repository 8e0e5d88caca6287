namespace Vorlique.Game.Competition;

/// <summary>The scene that shows a running duel.</summary>
public sealed partial class CompetitionInProgressManager : Component
{
    /// <summary>The running entry to show; set before the scene loads.</summary>
    public static CompetitionEntrySaveData? CurrentEntrySaveData { get; set; }
}
