using Vorlique.Game.Duels;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    /// <summary>A received challenge has arrived (true) or gone (false).</summary>
    public static readonly GameEvent<CompetitionPlayerChallenge, bool> OnCompetitionPlayerChallengeStatusChanged = new();

    /// <summary>A sent challenge has been saved (true) or settled (false).</summary>
    public static readonly GameEvent<CachedChallengeData, bool> OnCachedChallengeDataStateChanged = new();

    public static void CompetitionPlayerChallengeStatusChanged(CompetitionPlayerChallenge challenge, bool added) =>
        OnCompetitionPlayerChallengeStatusChanged.Raise(challenge, added);

    public static void CachedChallengeDataStateChanged(CachedChallengeData data, bool added) =>
        OnCachedChallengeDataStateChanged.Raise(data, added);
}
