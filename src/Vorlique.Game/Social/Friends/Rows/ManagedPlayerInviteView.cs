using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The player whom a code has found.</summary>
public sealed class ManagedPlayerInviteView(Action<ManagedPlayerView> onFriendInvited)
    : ManagedPlayerView(FriendTabType.None, onFriendInvited)
{
    public BasePlayerProfile BasePlayerProfile { get; private set; } = new();

    public override Node Build() => BuildRow(null, Kit.MainButton("Add", InviteButtonClicked, Icons.AddFriend).Compact());

    public void Setup(BasePlayerProfile profile)
    {
        BasePlayerProfile = profile;
        Setup(profile.barebones);
    }

    private void InviteButtonClicked()
    {
        // A search that is still under way may bind the row to someone else while the question is open.
        var asked = BasePlayerProfile;
        ManageFriendsPlayerProfilePopup.Open(
            asked, $"Send friend request to {PlayerText.Bold(asked.barebones.username)}?", "Send", () => Invite(asked.UID).Forget());
    }

    private async Task Invite(string uid)
    {
        // An earlier request may have been accepted while the question was open.
        if (PlayerFriends.IsFriend(uid))
        {
            Done();
            return;
        }

        switch (await MultiplayerController.WithOverlay(() => PlayerFriends.SendFriendRequestAsync(uid)))
        {
            case RequestStatus.Success:
                ToastSystem.Show("Friend request sent!");
                Done();
                break;
            case RequestStatus.Waiting:
                Done();
                break;
            case RequestStatus.LimitReached:
                AlertPopup.Show("OOPS!", "Can't send friend request because your friend limit has been reached.");
                break;
            default:
                FriendAlerts.CouldNot("send friend request");
                break;
        }
    }
}
