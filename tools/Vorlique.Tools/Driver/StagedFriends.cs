using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Social;

namespace Vorlique.Tools;

/// <summary>Short cuts to players who know each other.</summary>
public static class StagedFriends
{
    /// <summary>Gives her a name, and the icon at that place among all icons, and lets both reach the backend.</summary>
    public static Player Called(this Player player, string name, int icon = 1)
    {
        player.Do(() => (PlayerUsername.Username, PlayerIcon.IconSpriteID) = (name, PlayerIcon.AllIcons.Get(icon)!.Id));
        player.Wait(0.2);
        return player;
    }

    /// <summary>Sends a friend request, and waits until the other's game knows of it.</summary>
    public static void AskToBeFriends(this Player player, Player other)
    {
        var (asker, asked) = (CodeOf(player), CodeOf(other));
        player.Await(() => PlayerFriends.SendFriendRequestAsync(asked));
        other.Until(() => PlayerFriends.IsPendingFriend(asker));
    }

    /// <summary>Makes two players friends, and waits until both games know it.</summary>
    public static void Befriend(this Player player, Player other)
    {
        var (asker, asked) = (CodeOf(player), CodeOf(other));
        player.AskToBeFriends(other);
        other.Await(() => PlayerFriends.AcceptFriendRequestAsync(asker));
        player.Until(() => PlayerFriends.IsFriend(asked));
        other.Until(() => PlayerFriends.IsFriend(asker));
    }

    private static string CodeOf(Player player) => player.Get(() => MultiplayerController.LocalUserUID);
}
