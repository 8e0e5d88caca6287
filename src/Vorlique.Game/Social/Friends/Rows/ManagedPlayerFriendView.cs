/*
 * Row of a friend, with buttons for chat, profile and unfriending, and a mark for unread messages.
 * The last two buttons open the same profile popup, either just to look or with a question whose
 * confirmation leads to Unfriend.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

public sealed class ManagedPlayerFriendView(Action<ManagedPlayerView> onFriendRemoved)
    : ManagedPlayerView(FriendTabType.Friends, onFriendRemoved)
{
    private const string Unfriending = "remove friend";

    private Node unreadMessagesNotification = null!;

    public override Node Build() => BuildRow(
        null,
        Kit.IconButton("Chat", Icons.Chat, () => PlayerChat.InitiateChat(UID), ButtonKind.Other).Holding(
            NotificationIndicator.Build().Named("Unread").CenteredOn(Anchor.TopRight, -10, -10).As(out unreadMessagesNotification)),
        Kit.IconButton("Profile", Icons.Info, ProfileButtonClicked, ButtonKind.Quiet),
        Kit.IconButton("Unfriend", Icons.RemoveFriend, UnfriendButtonClicked, ButtonKind.Quiet));

    protected override void OnEnable()
    {
        // The event's id is ignored: the row asks PlayerChat about its own player at each change.
        // The call below sets the state that held before any event.
        this.Listen(EventManager.OnUnreadPlayerMessageStatusChanged, (_, _) => ShowUnread());
        ShowUnread();
    }

    private void ShowUnread() => unreadMessagesNotification.Active = PlayerChat.HasUnreadMessagesFromPlayer(UID);

    private void ProfileButtonClicked() =>
        WithProfile("load profile", profile => ManageFriendsPlayerProfilePopup.Open(profile, "", "Close"));

    private void UnfriendButtonClicked() => WithProfile(Unfriending, profile => ManageFriendsPlayerProfilePopup.Open(
        profile, $"Are you sure you want to unfriend {PlayerText.Bold(profile.barebones.username)}?", "Unfriend", Unfriend));

    private void Unfriend()
    {
        // Checked on confirming, not on the first click, so a competition that began while the
        // question was open still counts.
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
