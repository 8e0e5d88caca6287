using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

public sealed class ManagedPlayerFriendView(Action<ManagedPlayerView> onFriendRemoved)
    : ManagedPlayerView(FriendTabType.Friends, onFriendRemoved)
{
    private const string Unfriending = "remove friend";

    public override Node Build() => BuildRow(
        null,
        Kit.IconButton("Profile", Icons.Info, ProfileButtonClicked, ButtonKind.Quiet),
        Kit.IconButton("Unfriend", Icons.RemoveFriend, UnfriendButtonClicked, ButtonKind.Quiet));

    private void ProfileButtonClicked() =>
        WithProfile("load profile", profile => ManageFriendsPlayerProfilePopup.Open(profile, "", "Close"));

    private void UnfriendButtonClicked() => WithProfile(Unfriending, profile => ManageFriendsPlayerProfilePopup.Open(
        profile, $"Are you sure you want to unfriend {PlayerText.Bold(profile.barebones.username)}?", "Unfriend", Unfriend));

    private void Unfriend()
    {
        if (PlayerFriends.CanRemoveFriend(UID))
        {
            Finish(Unfriending, () => PlayerFriends.RemoveFriendAsync(UID)).Forget();
        }
        else
        {
            AlertPopup.Show("Oops!", "Can't remove friend that you are currently in a competition with.");
        }
    }
}
