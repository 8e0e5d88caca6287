/*
 * Turns the player's actions on her lists into database writes and reports how each ended.
 * Requests, blocks and unblocks write the entry itself, while accepting, declining and unfriending
 * write an answer into the entry's "action" child. These go through Write, which queues the change
 * in the Outbox and waits for it to settle. Limits are checked before that against the mirrored
 * lists, so a full list queues nothing. Renewing a stored profile and purging a request write to
 * the database directly.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

// No action changes a list itself: the backend moves the entries, and the listeners hear of it.
public static partial class PlayerFriends
{
    private static bool HasAllFriends => GetConfirmedFriendCount() >= MultiplayerSettings.MaxNumberOfFriends;

    /// <summary>The local player's request in another player's list. It holds a value until she is answered.</summary>
    public static DatabaseReference GetForeignPlayerFriendRequestReference(string uid) =>
        Pending.Of(uid).Child(MultiplayerController.LocalUserUID);

    public static async Task<RequestStatus> SendFriendRequestAsync(string uid)
    {
        // The entry carries the sender's name and icon, because the receiver's MirroredPlayerList
        // reads them from there.
        var face = new BarebonesPlayerProfile { username = PlayerUsername.Username, iconID = PlayerIcon.IconSpriteID };
        return HasAllFriends
            ? RequestStatus.LimitReached
            : await Write(GetForeignPlayerFriendRequestReference(uid), RecordJson.Write(face));
    }

    public static async Task<RequestStatus> AcceptFriendRequestAsync(string uid) =>
        HasAllFriends ? RequestStatus.LimitReached : await Answer(Pending, uid, FriendAnswers.Accept);

    public static Task<RequestStatus> DeclineFriendRequestAsync(string uid) => Answer(Pending, uid, FriendAnswers.Refuse);

    /// <summary>
    /// The same answer as for declining; the list it is written to makes the difference.
    /// </summary>
    public static Task<RequestStatus> RemoveFriendAsync(string uid) => Answer(Confirmed, uid, FriendAnswers.Refuse);

    public static async Task<RequestStatus> BlockPlayerAsync(BarebonesPlayerProfile record) =>
        GetBlockedPlayerCount() >= MultiplayerSettings.MaxNumberOfBlockedPlayers
            ? RequestStatus.LimitReached
            : await Write(Blocked.Entry(record.UID), RecordJson.Write(record));

    public static Task<RequestStatus> UnblockPlayerAsync(string uid) => Write(Blocked.Entry(uid), $"{DataValue.Missing}");

    /// <summary>Blocks or unblocks a player, for the screens that do both with one button.</summary>
    public static async Task<PlayerBlockFailureReason> BlockPlayer(BarebonesPlayerProfile record, bool block) =>
        block && IsPlayerBlocked(record.UID)
            ? PlayerBlockFailureReason.AlreadyBlocked
            : await (block ? BlockPlayerAsync(record) : UnblockPlayerAsync(record.UID)) switch
            {
                RequestStatus.Success or RequestStatus.Waiting => PlayerBlockFailureReason.None,
                RequestStatus.LimitReached => PlayerBlockFailureReason.LimitReached,
                _ => PlayerBlockFailureReason.Failed,
            };

    /// <summary>Renews the stored copy of a listed player's name and icon.</summary>
    public static void UpdateBarebonesPlayerProfile(string uid, BarebonesPlayerProfile record)
    {
        // A player in none of the lists is skipped, so no entry is created for her.
        if (Array.Find([Pending, Confirmed, Blocked], list => list.Contains(uid)) is { } holder)
        {
            Renew().InBackground();
        }

        async Task Renew()
        {
            // The cache follows only after the write, so a write that throws leaves the old copy
            // in it.
            await holder.Entry(uid).SetRecordAsync(record);
            PlayerProfiles.AddBarebonePlayerProfileToCache(record);
        }
    }

    /// <summary>Takes a player who no longer exists out of every list.</summary>
    public static void PurgeBarebonesProfilesFromServer(string uid) => Purge(uid).Forget();

    /// <summary>
    /// Each list is checked just before its own step, because the listeners can change the lists
    /// during the waits.
    /// </summary>
    private static async Task Purge(string uid)
    {
        if (IsFriend(uid))
        {
            await RemoveFriendAsync(uid);
        }

        if (IsPendingFriend(uid))
        {
            await Pending.Entry(uid).RemoveAsync().Succeeds();
        }

        if (IsPlayerBlocked(uid))
        {
            await UnblockPlayerAsync(uid);
        }
    }

    private static Task<RequestStatus> Answer(MirroredPlayerList list, string uid, int action) =>
        Write(list.Entry(uid).Child("action"), NodeKey.Of(action));

    private static async Task<RequestStatus> Write(DatabaseReference node, string json)
    {
        // Unblocking player b gives a path that ends in "friends/ignored/b"; declining her request
        // gives one that ends in "friends/pending/b/action".
        var change = new FriendListChange { path = string.Join('/', node.Path.Keys), json = json };
        Outbox.Add(change);
        // Not settled does not mean failed: the change is still queued. The player is told here,
        // which is why FriendAlerts.Explain keeps silent about Waiting.
        if (!await Outbox.TrySettle(change))
        {
            AlertPopup.Show("NO CONNECTION", "This will be done as soon as you are online.");
            return RequestStatus.Waiting;
        }

        // A settled change may still have been refused by the backend.
        return change.WasRefused ? RequestStatus.RuleViolation : RequestStatus.Success;
    }
}
