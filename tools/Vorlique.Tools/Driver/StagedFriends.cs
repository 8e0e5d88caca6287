using System.Globalization;
using System.Text.Json;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Protocol;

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

    /// <summary>Writes the profile of someone who has no game, and gives her code. Her icon and figures follow the number.</summary>
    /// <param name="list">The player's list to put her on, if any: "confirmed", "pending" or "ignored".</param>
    public static string Invent(this Player player, string name, int number, string? list = null)
    {
        var code = CodeOf("someone", number);
        var barebones = new { username = name, iconID = player.Get(() => PlayerIcon.AllIcons.Get(number)!.Id) };
        var lastSave = player.World.Time.GetUtcNow().AddDays(-number).ToUnixTimeMilliseconds();
        Store($"{code}/profile/basic", new { barebones, level = number + 2, friendCount = number, premium = true, lastSave });
        if (list is not null)
        {
            Store($"{CodeOf(player)}/friends/{list}/{code}", barebones);
            player.Until(() => PlayerProfiles.GetCachedBarebonesPlayerProfile(code) is not null);
        }

        return code;

        void Store(string path, object value) =>
            player.World.Backend.SetAsync($"Default/live/Players/{path}", JsonSerializer.Serialize(value)).Wait();
    }

    /// <summary>The user id of a staged player, such as "extra00000000000000000001".</summary>
    public static string CodeOf(string role, int number) =>
        role + number.ToString(CultureInfo.InvariantCulture).PadLeft(Limits.UserIdLength - role.Length, '0');

    /// <summary>Opens her friends through the menu, after as many entries as that takes.</summary>
    public static Player OpenFriends(this Player player)
    {
        player.Do(() => Progress.HaveEntered(10));
        player.Tap("#Menu");
        player.Tap("#Friends");
        return player;
    }

    public static void SearchFor(this Player player, string code)
    {
        player.Tap("#Code");
        player.Press(Key.SelectAll);
        player.Type(code);
        player.Press(Key.Enter);
    }

    /// <summary>Opens someone's profile as a tap on her chat message does.</summary>
    public static void OpenProfileOf(this Player player, string code, bool online = false) => player.Await(async () =>
    {
        var profile = await PlayerProfiles.GetBasePlayerProfileAsync(code);
        BaseScene.Instance!.OpenPopup<ChatPlayerProfilePopup>(
            PopupNames.CITY_CHAT_PLAYER_OPTIONS_POPUP_NAME, popup => popup.Setup(profile!, online, out _));
    });

    private static string CodeOf(Player player) => player.Get(() => MultiplayerController.LocalUserUID);
}
