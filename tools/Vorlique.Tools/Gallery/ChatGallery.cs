/*
 * Stages the chats of cities, friends and clubs with two or more players in one world. Converse
 * fills a city's room and OpenProfile builds on it, while Friend prepares a private chat. Mind
 * whom a helper returns: Converse and Friend give Bea, OpenProfile gives the player whose screen
 * is shown.
 */
using Vorlique.Game.Identity;
using Vorlique.Game.Social;
using Vorlique.Protocol;

namespace Vorlique.Tools;

internal sealed class ChatGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        new("UnlockChatPopup", player =>
        {
            player.Tap("Montreal");
            player.Tap("#City Chat");
        }),
        new("CityChatPopup-empty", player => player.InCityChat()),
        new("CityChatPopup", player =>
        {
            // Converse returns Bea, so the unfinished text is typed on her device, while the line
            // after it is sent by the player.
            Converse(player).Type("Me t");
            player.Say("Love it! See you in Paris?");
        }),
        new("CityChatPopup-moderator", player =>
        {
            // The rights are given before the room is opened, and Bea's return value is dropped
            // because all further taps are the moderator's.
            Converse(player.AsModerator());
            player.Tap("#Remove message");
            player.Tap("#Write a message");
            player.Say("Please keep it friendly, everyone", "~");
        }),
        new("CityChatPopup-cooldown", player =>
        {
            // Ten equal messages from Dee are posted before the player opens the chat. She then
            // sends five of her own in a row, the fourth of them 200 characters long.
            player.World.Post(player.CityRoom(), Enumerable.Repeat(new StagedMessage("Dee", "Vote for my look, pretty please"), 10));
            player.InCityChat().Say("hi", "hello?", "anyone here", string.Concat(Enumerable.Repeat("WOW ", 50)), "hey");
        }),
        new("ChatPlayerProfilePopup-moderator", player => OpenProfile(player.AsModerator())),
        new("CityChatPopup-reporting", player => OpenProfile(player).Tap("Report")),
        new("PlayerOffenseReasonSelectionPopup", player =>
        {
            OpenProfile(player).Tap("Report");
            player.Tap("trench coat");
        }),
        new("PlayerChatPopup", player =>
        {
            var bea = Friend(player);
            player.InChatWith(bea).Say("Did you see the new gowns?");
            bea.InChatWith(player).Say("Yes!! I spent all my coins on the green one", "No regrets");
            player.Say("Wear it to our duel then :)");
            bea.Say("You're on");
        }),
        new("GuildChatPopup", player =>
        {
            // The chain changes hands: Ana founds the club, then World.Join brings in a new
            // player, who becomes Bea and joins it. The variable holds Bea, not Ana.
            var bea = player.Called("Ana").Found("Velvet").World.Join().Called("Bea", 5).JoinClubOf(player);
            // The last part of the path has to match the name the club was founded with.
            player.World.Post("Chat/live/Guilds/Velvet", new StagedMessage("Club", "A new challenge has begun!", 0, ModeratorRole.System));
            bea.InClubs().Tap("Club chat");
            player.InClubs().Tap("Club chat");
            bea.Say("Shall we try for the hard one this week?");
            player.Say("Yes! I want that hat");
        }),
        new("ManageFriendsPopup-unread", player =>
        {
            // Only Bea opens the chat. The player never does, so the message is still unread when
            // her list of friends appears.
            Friend(player).InChatWith(player).Say("Are you there?");
            player.Do(() => ManageFriendsPopup.Open(FriendTabType.Friends));
        }),
    ];

    /// <summary>
    /// Names the player, then brings a second one into the same world and makes them friends.
    /// Neither has a chat open yet.
    /// </summary>
    private static Player Friend(Player player)
    {
        var bea = player.Called("Ana").World.Join().Called("Bea", 5);
        player.Befriend(bea);
        return bea;
    }

    /// <summary>Fills the city's room around the player, and gives the other one who is in it.</summary>
    private static Player Converse(Player player)
    {
        // The ids are looked up in the game, and the positions used below need a list of at least
        // nine icons. Cleo and Marguerite exist only as authors of posted messages; Bea is a
        // player who has joined.
        var icons = player.Get(() => PlayerIcon.AllIcons.GetList().Select(icon => icon.Id).ToList());
        player.Called("Ana").World.Post(
            player.CityRoom(),
            new StagedMessage("Cleo", "Welcome to Montreal! Be kind, and have fun.", icons[8], ModeratorRole.ChatModerator),
            new StagedMessage("Marguerite Delacroix", "What is everyone wearing to the gala?", icons[3]));
        var bea = player.World.Join().Called("Bea", 5).InCityChat();
        player.InCityChat();
        // Sent once both are in the room, so it reaches the player with her chat already open.
        bea.Say("A red trench coat with gold boots, and it just won me five stars", "<3");
        return bea;
    }

    private static Player OpenProfile(Player player)
    {
        Converse(player);
        player.Tap("#Face of Bea");
        return player;
    }
}
