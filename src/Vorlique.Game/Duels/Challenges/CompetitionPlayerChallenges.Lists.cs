using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

// The received challenges mirror the backend's. The sent ones cannot be read back from there, so they are saved.
public static partial class CompetitionPlayerChallenges
{
    public const string ID = "CompetitionPlayerChallenges";

    private static readonly SavedRecord<CompetitionPlayerChallengesSaveData> Record = new(ID);
    private static readonly List<CompetitionPlayerChallenge> Received = [];

    /// <summary>The challenges that no friend has answered yet.</summary>
    internal static List<CachedChallengeData> Sent => Record.Data.cachedSentChallenges;

    /// <summary>The received challenges that the player has yet to answer. An acceptance may wait for a connection.</summary>
    private static IEnumerable<CompetitionPlayerChallenge> Open =>
        Received.Where(challenge => !IsAccepted(challenge.UserData.UID, challenge.CompetitionServerID));

    /// <summary>The player has accepted that friend's challenge, and the backend has yet to hear of it.</summary>
    public static bool IsAccepted(string challengerUID, int competitionServerID) =>
        Outbox.All<AcceptedChallenge>().Any(accepted => accepted.challenge.Is(challengerUID, competitionServerID));

    /// <summary>A copy, in the order of arrival.</summary>
    public static List<CompetitionPlayerChallenge> GetCachedReceivedCompetitionPlayerChallenges() => [.. Open];

    public static CompetitionPlayerChallenge? GetCachedReceivedCompetitionPlayerChallenge(string challengerUID, int competitionServerID) =>
        Open.FirstOrDefault(challenge => challenge.Is(challengerUID, competitionServerID));

    public static CachedChallengeData? GetCachedSentChallengeDataFromCache(string playerUID, int competitionID) =>
        Sent.Find(sent => sent.Is(playerUID, competitionID));

    public static bool ChallengeExistsFromPlayer(CompetitionObject competition, string playerUID) =>
        GetCachedReceivedCompetitionPlayerChallenge(playerUID, competition.ServerID) is not null;

    /// <summary>The player has challenged that friend, who may still accept.</summary>
    public static bool ChallengeExistsToPlayer(CompetitionObject competition, string playerUID) =>
        GetCachedSentChallengeDataFromCache(playerUID, competition.ServerID) is not null;

    public static int GetSentCompetitionChallengeCount(int competitionServerID) =>
        Sent.Count(sent => sent.competitionID == competitionServerID);

    public static int GetCachedReceivedChallengeCount() => Open.Count();

    public static int GetCachedReceivedCompetitionChallengeCount(int competitionServerID) =>
        Open.Count(challenge => challenge.CompetitionServerID == competitionServerID);

    /// <summary>Tells the screens that a received challenge is answered or, as the answer was refused, open again.</summary>
    internal static void AnnounceReceived(CachedChallengeData challenge, bool isOpen) => Received
        .FindAll(received => received.Is(challenge.playerUID, challenge.competitionID))
        .ForEach(received => EventManager.CompetitionPlayerChallengeStatusChanged(received, isOpen));

    private static void AddReceived(CompetitionPlayerChallenge challenge)
    {
        RemoveReceived(challenge.Equals);
        Received.Add(challenge);
        EventManager.CompetitionPlayerChallengeStatusChanged(challenge, Open.Contains(challenge));
    }

    private static void RemoveReceived(Predicate<CompetitionPlayerChallenge> match)
    {
        foreach (var challenge in Received.FindAll(match))
        {
            Received.Remove(challenge);
            EventManager.CompetitionPlayerChallengeStatusChanged(challenge, false);
        }
    }

    private static void AddSent(CachedChallengeData challenge)
    {
        RemoveSent(challenge.playerUID, challenge.competitionID);
        Record.Change(data => data.cachedSentChallenges.Add(challenge));
        EventManager.CachedChallengeDataStateChanged(challenge, true);
    }

    private static void RemoveSent(string playerUID, int competitionID)
    {
        foreach (var challenge in Sent.FindAll(sent => sent.Is(playerUID, competitionID)))
        {
            Record.Change(data => data.cachedSentChallenges.Remove(challenge));
            EventManager.CachedChallengeDataStateChanged(challenge, false);
        }
    }
}
