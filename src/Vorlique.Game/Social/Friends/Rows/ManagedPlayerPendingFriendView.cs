/*
 * Builds the row for a friend request that waits for an answer. Both buttons go through
 * WithProfile, which reads the profile afresh and drops the tap while content is loading;
 * accepting then makes its call at once, while declining first asks in a popup. Done runs only
 * after a call has returned Success, so a failed answer leaves the row in place for another try.
 */
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

public sealed class ManagedPlayerPendingFriendView(Action<ManagedPlayerView> onPendingFriendActionTaken)
    : ManagedPlayerView(FriendTabType.Requests, onPendingFriendActionTaken)
{
    private const string Declining = "decline friend request";

    public override Node Build() => BuildRow(
        null,
        Kit.IconButton("Decline", Icons.Close, DeclineButtonClicked, ButtonKind.Quiet),
        Kit.MainButton("Accept", AcceptButtonClicked).Compact());

    private void AcceptButtonClicked() => WithProfile("accept friend request", profile => Accept(profile).Forget());

    private async Task Accept(BasePlayerProfile profile)
    {
        var status = await MultiplayerController.WithOverlay(() => PlayerFriends.AcceptFriendRequestAsync(UID));
        FriendAlerts.ExplainAccepting(status);
        if (status == RequestStatus.Success)
        {
            // Her profile was read before she gained this friend.
            profile.friendCount++;
            var news = $"You're now friends with {PlayerText.Bold(profile.barebones.username)}.";
            // Without an onConfirm the button merely closes the popup; Done follows at once and
            // doesn't wait for that.
            ManageFriendsPlayerProfilePopup.Open(profile, news, "Close");
            Done();
        }
    }

    private void DeclineButtonClicked() => WithProfile(Declining, profile => ManageFriendsPlayerProfilePopup.Open(
        profile,
        $"Are you sure you want to decline a friend request from {PlayerText.Bold(profile.barebones.username)}?",
        "Decline",
        () => Finish(Declining, () => PlayerFriends.DeclineFriendRequestAsync(UID)).Forget()));
}
