using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

public enum ServerConnectionCallback
{
    Success = 0,
    Failure = 1,
    RuleViolation = 2,
}

/// <summary>Sends and answers challenges. The backend turns each answer into a record for the challenger.</summary>
public static partial class CompetitionPlayerChallenges
{
    private const int Accept = 0;
    private const int Decline = 1;

    private static DatabaseReference Own => NodeOf(MultiplayerController.LocalUserUID);

    /// <summary>
    /// A refusal may come of the marker of an earlier duel that was never removed, so it is tried again without. But an earlier try may
    /// also have become a duel meanwhile.
    /// </summary>
    public static async Task<ServerConnectionCallback> SendCompetitionChallengeToPlayer(
        string playerUID, CompetitionObject competition, FriendUserData localUserData)
    {
        var result = await TrySend(playerUID, competition, localUserData);
        if (result != ServerConnectionCallback.RuleViolation || competition.HasDuelWith(playerUID))
        {
            return result;
        }

        return await DeleteInProgressStatusFromServerAsync(playerUID, competition).Succeeds()
            ? await TrySend(playerUID, competition, localUserData)
            : ServerConnectionCallback.Failure;
    }

    public static Task<bool> AcceptCompetitionChallengeFromPlayer(CompetitionObject competitionObject, string playerUID) =>
        Answer(playerUID, competitionObject.ServerID, Accept).Succeeds();

    /// <exception cref="DatabaseException">The challenge still stands.</exception>
    public static Task DeclineCompetitionChallengeFromPlayer(CompetitionPlayerChallenge challenge) =>
        Answer(challenge.UserData.UID, challenge.CompetitionServerID, Decline).ConfirmedBy(async () =>
            !(await ReceivedFrom(challenge.UserData.UID).GetAsync()).HasChild(NodeKey.Of(challenge.CompetitionServerID)));

    /// <summary>Tells the backend that the player is done with a duel, which lets the two have another in that competition.</summary>
    public static Task DeleteInProgressStatusFromServerAsync(string opponentUID, CompetitionObject competition) =>
        MarkersWith(opponentUID).Child(competition.ServerID).RemoveAsync();

    internal static CompetitionObject? FindCompetition(int serverID) =>
        CompetitionObjectList.All.Find(competition => competition.ServerID == serverID);

    private static DatabaseReference NodeOf(string playerUID) =>
        PlayerProfiles.GetPlayerProfilesDatabaseReference().Child(playerUID).Child("challenges");

    private static DatabaseReference ReceivedFrom(string friendUID) => Own.Child("received").Child(friendUID);

    private static DatabaseReference MarkersWith(string friendUID) => Own.Child("inProgress").Child(friendUID);

    private static async Task<ServerConnectionCallback> TrySend(string playerUID, CompetitionObject competition, FriendUserData look)
    {
        var challenge = new CachedChallengeData { playerUID = playerUID, competitionID = competition.ServerID, settings = look.settings };

        // The duel that comes of this challenge must not be taken for one that she once failed to accept.
        Record.Data.unconfirmedAcceptances.RemoveAll(acceptance => acceptance.Is(playerUID, competition.ServerID));
        Note(Record.Data.unconfirmedSends, challenge);
        try
        {
            await NodeOf(playerUID).Child("received").Child(look.UID).Child(competition.ServerID).SetRecordAsync(look);
        }
        catch (DatabaseException error)
        {
            return error.Error == BackendError.PermissionDenied ? ServerConnectionCallback.RuleViolation : ServerConnectionCallback.Failure;
        }

        AddSent(challenge);
        return ServerConnectionCallback.Success;
    }

    private static async Task Answer(string challengerUID, int competitionServerID, int action)
    {
        await ReceivedFrom(challengerUID).Child(competitionServerID).Child("action").SetAsync(action);
        RemoveReceived(challenge => challenge.Is(challengerUID, competitionServerID));
    }
}
