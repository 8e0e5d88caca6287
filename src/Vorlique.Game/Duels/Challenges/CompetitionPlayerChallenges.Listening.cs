using System.Globalization;
using System.Text.Json;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

public static partial class CompetitionPlayerChallenges
{
    /// <summary>For each friend, the node of her challenges to the player.</summary>
    private static readonly Dictionary<string, DatabaseReference> FriendSubscribes = [];

    /// <summary>The player's node, while the answers in it are listened to.</summary>
    private static DatabaseReference? heard;

    public static void Initialize()
    {
        Received.Clear();
        Start(SessionSteps.SessionEnd).Forget();
    }

    public static void Dispose()
    {
        FriendSubscribes.Keys.ToList().ForEach(StopListeningTo);
        heard?.Child("accepted").ChildAdded -= OnAccepted;
        heard?.Child("declined").ChildAdded -= OnDeclined;
        heard = null;
        BackendClient.Current.Reconnected -= AskForAnswers;
    }

    // Friends are learnt of through their event alone: their service waits longer than this before it reports the first.
    private static async Task Start(CancellationToken sessionEnd)
    {
        await Clock.Until(
            () => FileDatabase.Loaded && MultiplayerController.AuthenticatedWith != AuthenticationMethod.None, cancellation: sessionEnd);
        TakeOverOlderSave(sessionEnd);
        heard = Own;
        heard.Child("accepted").ChildAdded += OnAccepted;
        heard.Child("declined").ChildAdded += OnDeclined;
        EventManager.OnConfirmedFriendStatusChanged.Subscribe(OnConfirmedFriendStatusChanged);
        EventManager.OnCompetitionCompleted.Subscribe(OnCompetitionCompleted);
        CompetitionObject.OnFriendDuelMissing.Subscribe(RemoveMarkers);
        BackendClient.Current.Reconnected += AskForAnswers;
        AskForAnswers();
    }

    private static void OnConfirmedFriendStatusChanged(string friendUID, bool added)
    {
        StopListeningTo(friendUID);
        if (added)
        {
            var node = FriendSubscribes[friendUID] = ReceivedFrom(friendUID);
            node.ChildAdded += OnChallengeArrived;
            node.ChildChanged += OnChallengeArrived;
            node.ChildRemoved += OnChallengeRemoved;
        }
        else
        {
            RemoveReceived(challenge => challenge.UserData.UID == friendUID);
        }
    }

    private static void StopListeningTo(string friendUID)
    {
        if (FriendSubscribes.Remove(friendUID, out var node))
        {
            node.ChildAdded -= OnChallengeArrived;
            node.ChildChanged -= OnChallengeArrived;
            node.ChildRemoved -= OnChallengeRemoved;
        }
    }

    // A challenge that is sent again arrives again, because only its latest look can be accepted.
    private static void OnChallengeArrived(object? sender, DatabaseEventArgs news)
    {
        if (ChallengeIn(news) is not { } challenge)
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

    private static void OnChallengeRemoved(object? sender, DatabaseEventArgs news)
    {
        if (ChallengeIn(news) is { } challenge)
        {
            RemoveReceived(challenge.Equals);
        }
    }

    private static void OnCompetitionCompleted(CompetitionCompletedEventArgs result)
    {
        if (result.EntrySaveData.isFriendDuel)
        {
            RemoveMarkers(result.CompetitionObject, result.EntrySaveData);
        }
    }

    private static void RemoveMarkers(CompetitionObject competition, CompetitionEntrySaveData entry)
    {
        Outbox.Add(entry.competitorUIDS.Select(friendUID =>
            new EndedDuel { duel = new() { playerUID = friendUID, competitionID = competition.ServerID } }));
    }

    private static CompetitionPlayerChallenge? ChallengeIn(DatabaseEventArgs news)
    {
        try
        {
            return news.Heard() is { } node
                && int.TryParse(node.Key, CultureInfo.InvariantCulture, out var competitionID)
                && node.As<FriendUserData>() is { } look
                && NodeKey.IsLegal(look.UID)
                    ? new CompetitionPlayerChallenge(competitionID, look)
                    : null;
        }
        catch (JsonException error)
        {
            Log.Warning("A received challenge cannot be read.", error);
            return null;
        }
    }
}
