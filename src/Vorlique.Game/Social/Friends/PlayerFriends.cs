using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>The player's friends, the requests that she has received and the players whom she has blocked.</summary>
public static partial class PlayerFriends
{
    public const string PendingFriendRequestNotificationID = "PendingFriendRequestNotification";

    /// <summary>Milliseconds in which the services that learn of friends only through events get ready for them.</summary>
    private const int StartDelay = 500;

    private static readonly MirroredPlayerList Confirmed = new("confirmed", EventManager.ConfirmedFriendStatusChanged);
    private static readonly MirroredPlayerList Pending = new("pending", EventManager.PendingFriendStatusChanged, Limits.FriendRequestsRead);
    private static readonly MirroredPlayerList Blocked = new("ignored", EventManager.BlockedPlayerStatusChanged);
    private static readonly List<MirroredPlayerList> Lists = [Confirmed, Pending, Blocked];

    public static void Initialize()
    {
        Lists.ForEach(list => list.Clear());
        Start(SessionSteps.SessionEnd).Forget();
    }

    public static void Dispose() => Lists.ForEach(list => list.StopListening());

    public static List<string> GetConfirmedFriendList() => [.. Confirmed.Ids];

    public static List<string> GetPendingFriendList() => [.. Pending.Ids];

    public static List<string> GetBlockedPlayerList() => [.. Blocked.Ids];

    public static bool IsFriend(string uid) => Confirmed.Contains(uid);

    /// <summary>Whether that player has asked the local one, not the other way round.</summary>
    public static bool IsPendingFriend(string uid) => Pending.Contains(uid);

    public static bool IsPlayerBlocked(string uid) => Blocked.Contains(uid);

    public static int GetConfirmedFriendCount() => Confirmed.Ids.Count;

    public static int GetPendingFriendCount() => Pending.Ids.Count;

    public static int GetBlockedPlayerCount() => Blocked.Ids.Count;

    /// <summary>False while a duel with that player runs, or its result has not been seen.</summary>
    public static bool CanRemoveFriend(string uid) =>
        !CompetitionObjectList.All.Any(competition => competition.CompetitionActiveWithPlayer(uid));

    internal static IEnumerable<InGameNotification> StateRequests()
    {
        if (GetPendingFriendCount() is > 0 and var count)
        {
            yield return new ActionableInGameNotification(
                PendingFriendRequestNotificationID,
                "New Friend Requests",
                FormattableString.Invariant($"You have {count} pending friend {(count == 1 ? "request" : "requests")}!"),
                () => ManageFriendsPopup.Open(FriendTabType.Requests))
            {
                Subjects = GetPendingFriendList(),
            };
        }
    }

    private static async Task Start(CancellationToken sessionEnd)
    {
        await Clock.Until(() => FileDatabase.Loaded && IsSignedIn(), cancellation: sessionEnd);
        await Clock.Delay(StartDelay).WaitAsync(sessionEnd);
        if (IsSignedIn())
        {
            Lists.ForEach(list => list.Listen());
        }

        static bool IsSignedIn() =>
            MultiplayerController.AuthenticatedWith != AuthenticationMethod.None && MultiplayerController.LocalUserUID != "";
    }

    /// <summary>Unless one of the lists still holds her.</summary>
    internal static void ForgetFace(string uid)
    {
        if (!Lists.Exists(list => list.Contains(uid)))
        {
            PlayerProfiles.RemoveBarebonePlayerProfileFromCache(uid);
        }
    }
}
