using Vorlique.Game.Competition;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

public enum ServerConnectionCallback
{
    Success = 0,

    /// <summary>It goes out with the next connection.</summary>
    Waiting = 1,
    RuleViolation = 2,
}

/// <summary>Sends and answers challenges. The backend turns each answer into a record for the challenger.</summary>
public static partial class CompetitionPlayerChallenges
{
    /// <summary>What she does about her duels reaches the backend in this order.</summary>
    internal const string Lane = "Duels";

    internal static DatabaseReference Declined => Own.Child("declined");

    private static DatabaseReference Accepted => Own.Child("accepted");

    private static DatabaseReference Own => NodeOf(MultiplayerController.LocalUserUID);

    /// <exception cref="DatabaseException">The challenge still stands.</exception>
    public static Task DeclineCompetitionChallengeFromPlayer(CompetitionPlayerChallenge challenge) =>
        Answer(challenge.UserData.UID, challenge.CompetitionServerID, FriendAnswers.Refuse);

    /// <summary>While it is there, the two cannot have another duel in that competition.</summary>
    public static DatabaseReference MarkerOf(CachedChallengeData duel) => MarkersWith(duel.playerUID).Child(duel.competitionID);

    /// <summary>Uses up the price that is paid.</summary>
    internal static SentChallenge Send(string friendUID, CompetitionObject competition, FriendUserData look)
    {
        var challenge = new CachedChallengeData
        {
            playerUID = friendUID,
            competitionID = competition.ServerID,
            settings = look.settings,
            fee = competition.Sell(),
        };
        var sent = new SentChallenge { challenge = challenge, look = look };
        AddSent(challenge);
        Outbox.Add(sent);
        return sent;
    }

    internal static Task Accept(CachedChallengeData challenge, string id) =>
        Answer(challenge.playerUID, challenge.competitionID, FriendAnswers.Accept, id);

    internal static DatabaseReference NodeOf(string playerUID) =>
        PlayerProfiles.GetPlayerProfilesDatabaseReference().Child(playerUID).Child("challenges");

    internal static DatabaseReference MarkersWith(string friendUID) => Own.Child("inProgress").Child(friendUID);

    internal static bool IsDuel(CachedChallengeData challenge) =>
        FindCompetition(challenge.competitionID)?.HasDuelWith(challenge.playerUID) == true;

    internal static CompetitionObject? FindCompetition(int serverID) =>
        CompetitionObjectList.All.Find(competition => competition.ServerID == serverID);

    private static DatabaseReference ReceivedFrom(string friendUID) => Own.Child("received").Child(friendUID);

    private static async Task Answer(string challengerUID, int competitionServerID, int action, string? id = null)
    {
        await ReceivedFrom(challengerUID).Child(competitionServerID).Child("action").Once(id).SetAsync(action);
        RemoveReceived(challenge => challenge.Is(challengerUID, competitionServerID));
    }
}
