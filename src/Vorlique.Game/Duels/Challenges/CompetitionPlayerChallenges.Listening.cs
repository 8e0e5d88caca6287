using System.Globalization;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

public static partial class CompetitionPlayerChallenges
{
    /// <summary>For each friend, the listener to her challenges.</summary>
    private static readonly Dictionary<string, IDisposable> FriendSubscribes = [];

    public static void Initialize()
    {
        Received.Clear();
        Start(SessionSteps.SessionEnd).Forget();
    }

    public static void Dispose()
    {
        FriendSubscribes.Keys.ToList().ForEach(StopListeningTo);
        BackendClient.Current.Reconnected -= AskForAnswers;
    }

    // Friends are learnt of through their event alone: their service waits longer than this before it reports the first.
    private static async Task Start(CancellationToken sessionEnd)
    {
        await Clock.Until(
            () => FileDatabase.Loaded && MultiplayerController.AuthenticatedWith != AuthenticationMethod.None, cancellation: sessionEnd);
        TakeOverOlderSave(sessionEnd);
        sessionEnd.Register(Accepted.WatchChildren(OnAccepted).Dispose);
        sessionEnd.Register(Declined.WatchChildren(OnDeclined).Dispose);
        EventManager.OnConfirmedFriendStatusChanged.Subscribe(OnConfirmedFriendStatusChanged);
        CompetitionObject.OnFriendDuelEnded.Subscribe(OnFriendDuelEnded);
        BackendClient.Current.Reconnected += AskForAnswers;
        AskForAnswers();
    }

    private static void OnConfirmedFriendStatusChanged(string friendUID, bool added)
    {
        StopListeningTo(friendUID);
        if (added)
        {
            FriendSubscribes[friendUID] = ReceivedFrom(friendUID).WatchChildren(OnChallengeArrived, OnChallengeRemoved);
        }
        else
        {
            RemoveReceived(challenge => challenge.UserData.UID == friendUID);
        }
    }

    private static void StopListeningTo(string friendUID)
    {
        if (FriendSubscribes.Remove(friendUID, out var listener))
        {
            listener.Dispose();
        }
    }

    // A challenge that is sent again arrives again, because only its latest look can be accepted.
    private static void OnChallengeArrived(DataSnapshot node)
    {
        if (ChallengeIn(node) is not { } challenge)
        {
            return;
        }

        if (challenge.Competition is null)
        {
            DeclineCompetitionChallengeFromPlayer(challenge).InBackground();
            return;
        }

        AddReceived(challenge);
    }

    private static void OnChallengeRemoved(DataSnapshot node)
    {
        if (ChallengeIn(node) is { } challenge)
        {
            RemoveReceived(challenge.Equals);
        }
    }

    /// <summary>
    /// Has the backend say again what came of the open challenges. It may have been given an older backup, or she an older save, in which
    /// one is open that no friend has.
    /// </summary>
    private static void AskForAnswers()
    {
        var underway = Outbox.All<SentChallenge>().Select(sending => sending.challenge).ToList();
        foreach (var sent in Sent.Where(sent => !underway.Exists(other => other.Is(sent.playerUID, sent.competitionID))))
        {
            Own.Child("awaited").Child(sent.playerUID).Child(sent.competitionID).SetAsync(true).InBackground();
        }
    }

    /// <summary>A record that stays on the backend is delivered again in the next session.</summary>
    private static void OnAccepted(DataSnapshot record)
    {
        var (friendUID, competitionID) = AnswerIn(record);
        if (GetCachedSentChallengeDataFromCache(friendUID, competitionID) is { } sent)
        {
            if (FindCompetition(competitionID) is not { } competition)
            {
                return;
            }

            competition.RegisterEnteredWithFriendOpponent(sent, record.Child("ts").AsLong(), looksSeen: false);
            RemoveSent(friendUID, competitionID);
        }

        Accepted.Child(record.Key).Once().RemoveAsync().InBackground();
    }

    private static (string FriendUID, int CompetitionID) AnswerIn(DataSnapshot record) =>
        (record.Child("UID").AsText(), record.Child("competitionID").AsInt());

    private static void OnFriendDuelEnded(CompetitionObject competition, CompetitionEntrySaveData entry) =>
        Outbox.Add(entry.competitorUIDS.Select(friendUID =>
            new EndedDuel { duel = new() { playerUID = friendUID, competitionID = competition.ServerID } }));

    private static CompetitionPlayerChallenge? ChallengeIn(DataSnapshot node) =>
        int.TryParse(node.Key, CultureInfo.InvariantCulture, out var competitionID)
        && node.TryAs<FriendUserData>() is { } look
        && NodeKey.IsLegal(look.UID)
            ? new CompetitionPlayerChallenge(competitionID, look)
            : null;
}
