using Vorlique.Game.Competition;

namespace Vorlique.Game.Rankings;

/// <summary>One competitor's look from one ended duel.</summary>
/// <param name="TotalEntryLikes">The likes of both sides together.</param>
public sealed record RecentWinningLooksUserData(CompetitionUserData CompetitionUserData, int TotalEntryLikes, CompetitionEntry Duel)
{
    /// <summary>The likes that its card shows; -1 until it is selected.</summary>
    public int FakeLikes { get; init; } = -1;

    public float LikeRatio => CompetitionUserData.Likes / (float)TotalEntryLikes;
}
