/*
 * Tests the club's common chat, private messages between clubmates and the notice of unread ones,
 * above all when a member is put out. Ana founds the club and Bea joins it in the constructor, so
 * both share one world and its store. KickBea removes Bea through the store, after which open
 * popups, typing signs and the right to write have to go. Several tests end by reading the store
 * itself, where "null" stands for an entry that is not there.
 */
using Vorlique.Game.Clubs;
using Vorlique.Game.Social;
using Vorlique.Protocol;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Social.CityChatTests;

namespace Vorlique.Game.Tests.Clubs;

public sealed class ClubChatTests : IDisposable
{
    /// <summary>
    /// The last part is the club's name and must match the one founded in the constructor.
    /// </summary>
    private const string Room = "Chat/live/Guilds/Velvet";

    private readonly World world = new();
    private readonly Player ana;
    private readonly Player bea;

    public ClubChatTests()
    {
        // Ana comes first, because Bea needs an existing club to join.
        ana = world.Join("Ana").Found("Velvet");
        bea = world.Join("Bea").JoinClubOf(ana);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void MembersTalkUntilAKickPutsOneOutOfTheRoom()
    {
        ana.InClubs().Tap("Club chat");
        bea.InClubs().Tap("Club chat");
        world.Post(Room, new StagedMessage("Club", "Welcome!", Role: ModeratorRole.System));
        ana.Say("hello");
        bea.Tap("#Face of Ana");
        Assert.Equal(["GuildChatPopup", "GuildPlayerProfilePopup"], bea.Popups);
        // The system message carries no writer's name, whereas Ana's does.
        Assert.Equal(["Welcome!", "12:00", "Ana", "hello", "12:00"], Conversation(bea));

        KickBea();
        ana.Sees("In the room: 1");
        // Only the two popups that depend on membership must be gone; others may be open.
        Assert.Empty(bea.Popups.Intersect(["GuildChatPopup", "GuildPlayerProfilePopup"]));

        bea.ClosePopups();
        // Calls the chat directly, to show that the service itself refuses her and not just the
        // screen.
        bea.Do(() => GuildChat.InitiateChat(new Guild("Velvet")));
        bea.Sees("Chat service is unavailable");
    }

    [Fact]
    public void APrivateMessageStaysReadableWhenItsWriterIsNoLongerInTheClub()
    {
        bea.InChatWith(ana).Say("you won't miss me");
        bea.Sees("Delivered");
        KickBea();

        ana.Tap("You have unread messages");
        ana.Sees("you won't miss me");
        ana.Sees("You can no longer write to each other");
        Assert.False(ana.CanSee("#Write a message"));
        // Leaves time for the removal of the unread mark to reach the store.
        ana.Wait(2);
        Assert.Equal("null", ana.Stored($"Default/live/Players/{ana.Uid}/UnreadMessages"));
    }

    [Fact]
    public void NobodyIsTypingOnceAClubMateWasPutOut()
    {
        ana.InChatWith(bea);
        bea.InChatWith(ana).Tap("#Write a message");
        // Types without sending, so the sign would stay if the kick did not clear it.
        bea.Type("h");
        ana.Sees("Someone is typing...");
        KickBea();
        ana.Sees("You can no longer write to each other");
        ana.Wait(1);
        Assert.False(ana.CanSee("Someone is typing..."));
    }

    [Fact]
    public void AClubMatesMarkIsThereWhileHerMessageIsUnreadAndNotAMomentLonger()
    {
        bea.InClubs();
        ana.InChatWith(bea).Say("psst");
        bea.Sees("#Unread");

        // The lag makes Bea's reading reach the store late. She closes the chat a tenth after the
        // message appears, when an outdated mark could still light up.
        bea.SetLag(1);
        bea.InChatWith(ana).Sees("psst");
        bea.Wait(1);
        ana.Say("are you there?");
        bea.Sees("are you there?");
        bea.Wait(0.1);
        bea.Tap("#Close", thenWait: 0);
        // Thirty looks, a tenth apart, catch even a short flicker of the mark.
        for (var tenths = 0; tenths < 30; tenths++)
        {
            Assert.False(bea.CanSee("#Unread"));
            bea.Wait(0.1);
        }

        Assert.Equal("null", bea.Stored($"Default/live/Players/{bea.Uid}/UnreadMessages"));
        // A message sent after closing must raise the mark again, so hiding it may not last.
        ana.Say("bye");
        bea.Sees("#Unread");
    }

    [Fact]
    public void TheNoticeLeadsToEachClubMatesMessageAndThenToTheFriends()
    {
        // Cleo is a clubmate and Dee only a friend, so two taps lead to chats and the third to the
        // friends list.
        var (cleo, dee) = (world.Join("Cleo").JoinClubOf(ana), world.Join("Dee"));
        dee.Befriend(bea);
        Array.ForEach([ana, cleo, dee], writer => writer.InChatWith(bea).Say("psst"));

        List<string> rooms = [];
        for (var mate = 0; mate < 2; mate++)
        {
            bea.Tap("You have unread messages");
            bea.Sees("psst");
            rooms.Add(bea.Texts.First(text => text is "Ana" or "Cleo"));
            bea.Tap("#Close");
        }

        // Sorted before comparing, because it does not matter which clubmate comes first, only
        // that neither is shown twice.
        Assert.Equal(["Ana", "Cleo"], rooms.Order());
        bea.Tap("You have unread messages");
        Assert.Equal(["ManageFriendsPopup"], bea.Popups);
        bea.Sees("#Unread");
    }

    [Fact]
    public void ABlockedClubMateCannotRaiseTheNotice()
    {
        // Read beforehand, so that the call made as Bea does not have to ask Ana's game.
        var uid = ana.Uid;
        bea.Await(() => PlayerFriends.BlockPlayer(new() { UID = uid, username = "Ana" }, true));

        ana.InChatWith(bea).Say("psst");
        // Ana is not shown that she is blocked; only Bea's store entry reveals that nothing was
        // raised.
        ana.Sees("Delivered");

        Assert.Equal("null", bea.Stored($"Default/live/Players/{bea.Uid}/UnreadMessages"));
    }

    /// <summary>
    /// Writes the command to Bea's member entry as Ana, then waits so that both games can react to
    /// it.
    /// </summary>
    private void KickBea()
    {
        ana.Store($"Guilds/live/Guilds/Velvet/members/{bea.Uid}/command", "0");
        ana.Wait(1);
    }
}
