/*
 * Row of a blocked player, with one button. Its click opens a popup with her profile and a
 * question, and only confirming there runs UnblockPlayerAsync, through Finish.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

public sealed class ManagedPlayerBlockedPlayerView(Action<ManagedPlayerView> onPlayerUnblocked)
    : ManagedPlayerView(FriendTabType.Blocked, onPlayerUnblocked)
{
    private const string Unblocking = "unblock player";

    public override Node Build() => BuildRow(null, Kit.QuietButton("Unblock", UnblockButtonClicked).Compact());

    private void UnblockButtonClicked() => WithProfile(Unblocking, profile => ManageFriendsPlayerProfilePopup.Open(
        profile,
        $"Are you sure you want to unblock {PlayerText.Bold(BarebonesPlayerProfile?.username)}?",
        "Unblock",
        () => Finish(Unblocking, () => PlayerFriends.UnblockPlayerAsync(UID)).Forget()));
}
