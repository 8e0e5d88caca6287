/*
 * Checks private chats between two friends, above all when a message counts as unread and what
 * becomes of it when the connection or the game goes away. Both players join without being
 * friends, so most tests call Befriend before InChatWith. Ana mainly writes and bea mainly reads;
 * unread messages leave a marker below the reader's code, named after the sender, and raise the
 * notice. Skipping a day between sending and reading lets the time stamp tell when a message
 * reached the backend.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Social;

public sealed class PrivateChatTests : IDisposable
{
    private const string Notice = "You have unread messages";

    private readonly World world = new();
    private readonly Player ana;
    private readonly Player bea;

    public PrivateChatTests() => (ana, bea) = (world.Join().Called("Ana"), world.Join().Called("Bea"));

    public void Dispose() => world.Dispose();

    [Fact]
    public void AFriendMadeInTheCityFindsAMessageTheNextDayAndIsToldOfItOnce()
    {
        bea.InCityChat().Say("hello all");
        ana.InCityChat().Tap("#Face of Bea");
        ana.Tap("Add friend");
        ana.ClosePopups();
        bea.OpenFriends();
        bea.Tap("Requests");
        bea.Tap("#Accept");
        // Bea's game is closed while ana writes, so the message can reach her only through the
        // store at her next start.
        bea.Close();

        ana.OpenFriends();
        ana.Tap("#Chat");
        ana.Say("see you tomorrow");
        ana.Sees("Delivered");
        ana.Skip(TimeSpan.FromDays(1));

        bea.Open();
        bea.Tap(Notice);
        bea.Sees("#Unread");
        bea.Tap("#Chat");
        // Ana has never left the chat, which is why bea finds her present a day later.
        bea.Sees("In the chat now");
        Assert.Equal(["Ana", "see you tomorrow", "Yesterday"], CityChatTests.Conversation(bea));

        bea.Tap("#Close");
        bea.Restart();
        AssertNothingUnread();
    }

    [Fact]
    public void TheNoticeFollowsHerFromSceneToSceneUntilSheHasRead()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Say("hi");
        bea.Sees(Notice);

        bea.GoTo(SceneNames.ROOM_SCENE_NAME);
        bea.Sees(Notice);

        bea.InChatWith(ana).Tap("#Close");
        bea.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        // The notice is checked in a further scene, because one that follows her between scenes
        // could come back there after being read.
        Assert.False(bea.Get(() => Notifications.Exists(PlayerChat.PlayerChatUnreadMessagesNotificationID)));
    }

    [Fact]
    public void WhatSheHasBegunToWriteIsThereWhenSheReturnsFromAnotherRoom()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Type("half a sen");
        ana.Tap("#Close");
        ana.InCityChat();
        // A draft belongs to its room: it must not turn up in the city chat, and must still be
        // there when she returns to bea.
        Assert.False(ana.CanSee("half a sen"));

        ana.Tap("#Close");
        ana.InChatWith(bea).Sees("half a sen");
    }

    [Fact]
    public void WhatSheHasBegunToWriteIsThereOnceACooldownIsOver()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Type("half a sen");
        ana.Tap("#Close");
        ana.InCityChat().Say("1", "2", "3", "4", "5");
        ana.Tap("#Close");

        // The cooldown is shared between rooms, so five messages in the city hold up the private
        // chat too. The draft has to wait behind the warning and return when the 30 seconds are
        // over.
        ana.InChatWith(bea).Sees("No spamming!");
        ana.Tap("#Close");
        ana.InChatWith(bea).Sees("half a sen", seconds: 40);
    }

    /// <summary>
    /// If she is offline before writing, the message reaches the backend a day later and bea reads
    /// 12:00. Otherwise it gets out within the half second, the answer alone is lost, and the stamp
    /// says Yesterday.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatSheSaysArrivesOnceThoughSheClosesTheGameAndTheConnectionWasLost(bool before)
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).SetLag(2);
        if (before)
        {
            ana.GoOffline();
        }

        ana.Say("are you there?");
        ana.Wait(0.5);
        ana.Sees("Sending...");
        ana.GoOffline();
        ana.Close();
        ana.Skip(TimeSpan.FromDays(1));
        ana.GoOnline();
        ana.Open();

        bea.Tap(Notice);
        bea.Tap("#Chat");
        bea.Sees("are you there?");
        ana.InChatWith(bea).Sees("Delivered");
        // Leaves time for a second copy to show up before the lists are compared.
        ana.Wait(20);
        Assert.Equal(["You", "are you there?", "Delivered"], CityChatTests.Conversation(ana));
        Assert.Equal(["Ana", "are you there?", before ? "12:00" : "Yesterday"], CityChatTests.Conversation(bea));
    }

    [Fact]
    public void AMessageToAFormerFriendIsNotLostWithoutAWord()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).GoOffline();
        ana.Say("are you there?");
        var uid = ana.Uid;
        ana.Close();
        // The friendship ends while ana's message still waits in her closed game. It can no longer
        // be delivered, so she has to be told at the next start, with its text.
        bea.Await(() => PlayerFriends.RemoveFriendAsync(uid));

        ana.GoOnline();
        ana.Open();
        ana.Sees("Not sent: are you there?");
    }

    [Fact]
    public void AMessageWrittenWhileTheChatOpensIsAnnouncedIfSheLeavesBeforeItArrives()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Say("one");
        bea.Sees(Notice);
        bea.SetLag(2);
        var uid = ana.Uid;
        // Starts opening the chat without waiting for it, so that ana can write while bea's lag
        // still holds the messages back.
        bea.Do(() => PlayerChat.InitiateChat(uid));
        bea.Wait(1.5);
        ana.Say("two");
        bea.Sees("#Bubble");
        bea.Wait(0.2);
        Assert.False(bea.CanSee("two"));

        // Bea leaves before the second message is on her screen. Having had the chat open must not
        // count as reading it, neither now nor after a restart.
        bea.Tap("#Close");
        bea.Sees(Notice, seconds: 10);
        bea.Restart();
        bea.Sees(Notice);
    }

    [Fact]
    public void TheNextMessageIsNewsOnceSheHasFollowedTheNoticeAndNotBefore()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Say("hi");
        bea.Sees(Notice);
        // Hiding the notice is not following it, so a further message from ana must not bring it
        // up again.
        bea.Do(() => Notifications.Instance!.Hide());
        ana.Say("are you there?");
        bea.Wait(3);
        Assert.False(bea.CanSee(Notice));

        bea.Tap("#Notifications");
        bea.Tap(Notice);
        // She has followed the notice but closes the popup without opening the chat. It stays away
        // for what she already knows of and returns with the next message.
        bea.Tap("#Close");
        bea.Wait(3);
        Assert.False(bea.CanSee(Notice));
        ana.Say("hello?");
        bea.Sees(Notice);
    }

    [Fact]
    public void AMarkerThatNamesNoMessageGoesAsSheReads()
    {
        ana.Befriend(bea);
        var marker = $"Default/live/Players/{bea.Uid}/UnreadMessages/{ana.Uid}";
        // The value true raises the notice but holds no message key to compare with what she has
        // read; reading must clear it all the same.
        bea.Store(marker, "true");
        bea.Sees(Notice);

        bea.InChatWith(ana).Wait(2);
        Assert.Equal("null", bea.Stored(marker));
    }

    [Fact]
    public void WhatSheReadsAsItArrivesBringsNoNoticeEvenIfSheQuitsInTheChat()
    {
        ana.Befriend(bea);
        bea.InChatWith(ana);
        ana.InChatWith(bea).Say("hi");
        bea.Sees("hi");
        bea.Wait(2);
        Assert.False(bea.Get(() => Notifications.Exists(PlayerChat.PlayerChatUnreadMessagesNotificationID)));

        // She quits with the chat still open, so the message must have been marked as read on
        // arrival and not on closing.
        bea.Restart();
        AssertNothingUnread();
    }

    [Fact]
    public void WhatSheWritesWithoutAConnectionArrivesInOrderWithTheNext()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea);
        bea.InChatWith(ana).GoOffline();
        bea.Say("Meet me at eight", "OK?");
        bea.Wait(10);
        // Both messages wait under one status, which belongs to the last of them. After
        // reconnecting they must arrive once and in the order written.
        Assert.Equal(["You", "Meet me at eight", "OK?", "Sending..."], CityChatTests.Conversation(bea));

        bea.GoOnline();
        ana.Sees("OK?", seconds: 20);
        bea.Sees("Delivered");
        Assert.Equal(["Bea", "Meet me at eight", "OK?", "12:00"], CityChatTests.Conversation(ana));
    }

    [Fact]
    public void WhatSheReadsWithoutAConnectionIsNoNewsAtTheNextStart()
    {
        ana.Befriend(bea);
        var markers = $"Default/live/Players/{bea.Uid}/UnreadMessages";
        bea.InChatWith(ana);
        ana.InChatWith(bea).Say("hi");
        bea.Sees("hi");
        bea.GoOffline();
        bea.Close();
        // Bea went offline before her reading reached the backend, so the marker is still there
        // when the game opens again.
        Assert.NotEqual("null", ana.Stored(markers));

        bea.GoOnline();
        bea.Open();
        // Looks thirty times over about three seconds, since a notice that flashes up at the start
        // and goes again would escape a single look at the end.
        for (var tenths = 0; tenths < 30; tenths++)
        {
            Assert.False(bea.CanSee(Notice));
            bea.Wait(0.1);
        }

        Assert.Equal("null", bea.Stored(markers));
    }

    [Fact]
    public void UnfriendingClosesTheOthersChat()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Say("wait");
        var uid = ana.Uid;
        bea.Await(() => PlayerFriends.RemoveFriendAsync(uid));

        AssertNothingUnread();
        // Ana did nothing herself: her popup has to close because bea ended the friendship.
        Assert.DoesNotContain("PlayerChatPopup", ana.Popups);
    }

    [Fact]
    public void AChatThatCannotLoadClosesAndKeepsItsMessagesUnread()
    {
        ana.Befriend(bea);
        ana.InChatWith(bea).Say("hi");
        bea.GoOffline();
        bea.InChatWith(ana).Sees("Chat service is unavailable", seconds: 10);
        bea.GoOnline();
        bea.Wait(3);

        Assert.Empty(bea.Popups.Intersect(["PlayerChatPopup", "LoadingPopup"]));
        // Messages that never loaded were not read, so their marker must outlast the failed
        // attempt.
        Assert.NotEqual("null", bea.Stored($"Default/live/Players/{bea.Uid}/UnreadMessages"));
    }

    /// <summary>
    /// Waits first, so that a notice that comes late is still caught, then asks PlayerChat as well,
    /// because a notice out of sight does not prove that nothing is unread.
    /// </summary>
    private void AssertNothingUnread()
    {
        var uid = ana.Uid;
        bea.Wait(3);
        Assert.False(bea.CanSee(Notice));
        Assert.False(bea.Get(() => PlayerChat.HasUnreadMessagesFromPlayer(uid)));
    }
}
