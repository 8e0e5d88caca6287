/*
 * Puts simulated players into a city's shared chat room and checks what they see on screen and
 * what the backend stores. The constructor joins ana to a new World but leaves the chat closed, so
 * a test opens it with InCityChat, brings further players in through Arrive and posts bulk
 * messages with Lines. Conversation then flattens a player's list into texts: sender name,
 * messages, and a closing status or time stamp. Several tests depend on the order of lag,
 * disconnection and sending, because these decide what has reached the backend when the assertion
 * runs.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Social;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Social;

public sealed class CityChatTests : IDisposable
{
    private readonly World world = new();
    private readonly Player ana;

    public CityChatTests() => ana = world.Join().Called("Ana");

    /// <summary>
    /// The world is the owner here: players who joined it, such as ana and whoever Arrive returns,
    /// are not disposed one by one.
    /// </summary>
    public void Dispose() => world.Dispose();

    /// <summary>
    /// The wall clock jumps two hours just before she writes, so the message is sent while lag
    /// still delays whatever the game learns from the backend. The 20 seconds leave room for it to
    /// go out afterwards.
    /// </summary>
    [Fact]
    public void AMessageTypedJustAfterASleepArrivesOnceTheTimeIsKnown()
    {
        using var sleeper = Player.Start().InCityChat();
        sleeper.SetLag(2);
        sleeper.World.MoveWallClock(TimeSpan.FromHours(2));
        sleeper.Say("Good morning");
        sleeper.Sees("Delivered", seconds: 20);
    }

    [Fact]
    public void TheJourneyIsPlayedToItsEnd()
    {
        using var script = File.OpenText(Path.Combine(AppContext.BaseDirectory, "journeys", "chat.txt"));
        using var output = new StringWriter();
        using var stage = new World();

        // The script's output doubles as the assertion message, so a failed journey shows how far
        // it got.
        Assert.True(new PlayScript(new Cast(stage), output).Run(script), output.ToString());
    }

    [Fact]
    public void TheButtonOpensWithTheTenthEntry()
    {
        // Nine entries are one short: the button answers with the count 9/10 instead of the room.
        // The tenth opens it.
        ana.Do(() => Progress.HaveEntered(9));
        ana.Tap("Montreal");
        ana.Tap("#City Chat");
        ana.Sees("9/10");
        ana.Tap("Got it");

        ana.Do(() => Progress.HaveEntered(10));
        ana.Tap("#City Chat");
        ana.Sees("MONTREAL CHAT");
        ana.Sees("In the room: 1");
    }

    [Fact]
    public void WhoeverPlaysSoloFindsNoDoorToOthersUntilSheHasAFriend()
    {
        using var home = World.WithHousePlayers();
        // Ten entries satisfy the chat's own condition, so what hides the buttons here is the lack
        // of a friend and not a lack of progress.
        var solo = home.Join().WithEntries(10);
        solo.Tap("#Menu", thenWait: 1);
        Assert.False(solo.CanSee("#Friends") || solo.CanSee("#Challenges") || solo.CanSee("#City Duel") || solo.CanSee("#City Chat"));

        solo.Invent("Bea", 1, "confirmed");
        solo.Sees("#Friends");
        solo.Sees("#Challenges");
        solo.Tap("#Menu", thenWait: 1);
        solo.Sees("#City Duel");
        solo.Tap("#City Chat");
        solo.Sees("In the room: 1");
    }

    [Fact]
    public void TwoPlayersTalkAndSeeEachOtherComeTypeAndGo()
    {
        var bea = Arrive("Bea");
        ana.InCityChat().Sees("In the room: 2");
        ana.Type("Hello");
        bea.Sees("Someone is typing");
        Assert.False(ana.CanSee("Someone is typing"));

        // The Hello typed above goes out first and the tagged text second. Bea's typing mark must
        // go once they are sent.
        ana.Say("", "<b>hi</b>");
        ana.Sees("Delivered");
        bea.DoesNotSee("Someone is typing");
        // Messages in a row from one sender share a single name on top and a single line below the
        // last: Delivered for the writer, the time for the reader. The tags must appear as typed.
        Assert.Equal(["You", "Hello", "<b>hi</b>", "Delivered"], Conversation(ana));
        Assert.Equal(["Ana", "Hello", "<b>hi</b>", "12:00"], Conversation(bea));

        bea.Type("I was about to");
        ana.Sees("Someone is typing");
        // Five seconds without a key press end the typing mark although nothing was sent.
        bea.Wait(5);
        ana.DoesNotSee("Someone is typing");
        bea.Tap("#Close");
        // The draft survives closing the chat, but putting it back into the field must not count
        // as typing for ana.
        bea.InCityChat().Sees("I was about to");
        Assert.False(ana.CanSee("Someone is typing"));
        bea.Type(" go");
        ana.Sees("Someone is typing");
        // Bea neither closes the chat nor deletes her text, so her place in the count and her
        // typing mark have to disappear without her doing anything.
        bea.Kill();
        ana.Sees("In the room: 1");
        ana.DoesNotSee("Someone is typing");
    }

    [Fact]
    public void WhatWasSaidWhileSheWasOfflineArrivesOnceAndSheIsCountedAgain()
    {
        world.Post(ana.CityRoom(), Lines(1, 10_000));
        var bea = Arrive("Bea");
        // Of 10,000 stored messages a newcomer gets the last ten, 9991 to 10000.
        Assert.Equal(["Dee", .. Lines(9991, 10).Select(line => line.Text), "12:00"], Conversation(bea));

        ana.InCityChat();
        bea.GoOffline();
        ana.Sees("In the room: 1");
        ana.Say("one", "two", "three");
        bea.GoOnline();
        ana.Sees("In the room: 2");
        bea.Sees("three");
        Assert.Equal(["line 10000", "Ana", "one", "two", "three", "12:00"], Conversation(bea)[10..]);
    }

    [Fact]
    public void TheListKeepsItsLastMessagesAndPruningRemovesNoneOfThem()
    {
        var room = ana.CityRoom();
        ana.InCityChat().Say("before the flood");
        world.Post(room, Lines(1, 150));
        ana.Sees("line 150");
        Assert.Equal(["Dee", .. Lines(50, 101).Select(line => line.Text), "12:00"], Conversation(ana));

        // These 200 push the lines out of the stored room but are not shown themselves. The list
        // must keep its 101 messages, with name and stamp 103 texts, and must not take the pruning
        // for removals by a moderator.
        world.Post(room, Enumerable.Repeat(new StagedMessage("Eve", "~ is never shown"), 200));
        ana.Skip(TimeSpan.FromHours(1));
        ana.Wait(2);
        Assert.DoesNotContain("line", ana.Stored($"{room}/Messages"), StringComparison.Ordinal);
        Assert.Equal(103, Conversation(ana).Length);
        Assert.DoesNotContain("Message removed.", Conversation(ana));
    }

    [Fact]
    public void TheListStaysWhereSheScrolledUntilSheWrites()
    {
        var room = ana.CityRoom();
        ana.InCityChat();
        world.Post(room, Lines(1, 101));
        ana.Wait(1);
        ana.Scroll(270, 450, 6);
        ana.Wait(1);
        var place = ana.Get(() => WhereIs("line 85"));

        world.Post(room, Lines(102, 20));
        ana.Wait(1);
        Assert.Equal(place, ana.Get(() => WhereIs("line 85")), tolerance: 1f);
        Assert.False(ana.CanSee("line 121"));

        ana.Say("back again");
        ana.Sees("Delivered");

        // Single also fails the test if the text stands in two views or in none.
        static float WhereIs(string text) => Stage.FindAll<Label>().Single(label => label.Text == text).Node.WorldPosition.Y;
    }

    [Theory]
    [InlineData("~", "Message contains unsupported symbols")]
    [InlineData("you bastard", "message containing profane language")]
    [InlineData("see www.", "a web link, banned domain or similar")]
    public void ARefusedTextIsKeptAndNotSent(string text, string warning)
    {
        ana.InCityChat().Say(text, "");

        ana.Sees(warning);
        // No popup may be open twice, however often the refusal was raised.
        Assert.Distinct(ana.Popups);
        Assert.Equal(text, ana.Get(() => Stage.Find<TextField>()!.Text));
        Assert.Equal("null", ana.Stored($"{ana.CityRoom()}/Messages"));
    }

    /// <summary>
    /// The reader is two hours ahead of UTC. 22:05 is 00:05 of her current day and gives a time;
    /// 21:59 is still 23:59 of the day before, hence Yesterday; a day earlier gives month, day and
    /// year.
    /// </summary>
    [Theory]
    [InlineData("2026-03-03T22:05:00Z", "00:05")]
    [InlineData("2026-03-03T21:59:00Z", "Yesterday")]
    [InlineData("2026-03-02T21:59:00Z", "03/02/2026")]
    public void ADateStampGoesByTheReadersOwnDay(string sent, string stamp)
    {
        var zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(2), "East", "East");
        var ts = DateTimeOffset.Parse(sent, CultureInfo.InvariantCulture).ToUnixTimeMilliseconds();

        Assert.Equal(stamp, world.Join(new PlayerOptions { TimeZone = zone }).Get(() => ChatMessageView.DateStamp(ts)));
    }

    [Fact]
    public void TheFifthQuickMessageStartsACooldownThatOutlastsTheScreen()
    {
        var bea = Arrive("Bea");
        ana.InCityChat().Say("1", "2", "3", "4", "5");
        ana.Sees("No spamming! Wait 30 seconds");
        bea.DoesNotSee("Someone is typing");

        // The cooldown runs on while the chat is closed: ten seconds of waiting and the taps bring
        // 30 down to 18.
        ana.Wait(10);
        ana.Tap("#Close");
        ana.InCityChat().Sees("No spamming! Wait 18 seconds");
        ana.DoesNotSee("No spamming", seconds: 20);
        ana.Say("", "6");
        bea.Wait(0.5);
        Assert.Equal(["Ana", "1", "2", "3", "4", "5", "6", "12:00"], Conversation(bea));
    }

    [Fact]
    public void ARefusedMessageIsMarkedAsNotSentAndNotByTheEchoOfAnEarlierOneAsDelivered()
    {
        ana.InCityChat().SetLag(2);
        ana.Say("first");
        // Half a second is less than the lag, so the echo of the first message is still on its way
        // when the second is refused. That echo must not mark the refused one as delivered.
        ana.Wait(0.5);
        ana.Store($"Chat/Bans/{ana.Uid}", "3");
        ana.Say("refused");
        ana.Wait(8);
        ana.Store($"Chat/Bans/{ana.Uid}", "null");
        ana.Say("last");
        ana.Wait(8);

        Assert.Equal(["You", "first", "refused", "Not sent", "last", "Delivered"], Conversation(ana));
    }

    [Fact]
    public void AMessageWhoseAnswerWasLostWithTheConnectionIsDeliveredAfterAll()
    {
        ana.InCityChat().SetLag(2);
        ana.Say("hello");
        ana.GoOffline();
        ana.Sees("Sending...");

        ana.GoOnline();
        ana.Sees("Delivered", seconds: 20);
        Assert.Equal(["You", "hello", "Delivered"], Conversation(ana));
    }

    [Fact]
    public void StoppingOrLeavingWhileTheBackendIsSlowLeavesNoTrace()
    {
        var room = ana.CityRoom();
        ana.SetLag(1);
        // AskForCityChat serves where entry is slow or refused; InCityChat stands where she is
        // expected to get in.
        ana.AskForCityChat();
        ana.Sees("No messages yet");
        ana.Type("h");
        ana.Press(Key.Backspace);
        ana.ClosePopups();
        ana.Wait(5);

        // Neither her presence nor the typing mark may be left behind by a late write.
        Assert.Equal("null", ana.Stored(room));
    }

    [Fact]
    public void WithoutAConnectionSheIsToldSoAndTheOverlayGoes()
    {
        ana.GoOffline();
        ana.AskForCityChat();
        ana.Sees("Chat service is unavailable", seconds: 10);
        ana.Wait(1);

        Assert.Empty(ana.Popups.Intersect(["CityChatPopup", "LoadingPopup"]));
    }

    [Fact]
    public void AFullRoomTakesOnlyModeratorsAndPutsOutWhoeverIsIdle()
    {
        ana.Store("Default/live/Info/settings/maxChat", "1");
        ana.InCityChat();
        var bea = world.Join();
        bea.AskForCityChat();
        bea.Sees("The limit of people in this chat has been reached.");
        bea.AsModerator().InCityChat().Sees("In the room: 2");
        bea.Close();

        // Typing is her last activity. She is still in after 295 seconds and out within six more,
        // which brackets a limit of about 300.
        ana.Type("x");
        ana.Wait(295);
        ana.Sees("MONTREAL CHAT");
        ana.Sees("You have been disconnected from the chat due to inactivity.", seconds: 6);
        Assert.Equal("null", ana.Stored(ana.CityRoom()));
    }

    /// <summary>The texts of all the messages in her list, also of those that are scrolled out of sight.</summary>
    internal static string[] Conversation(Player player) => player.Get(() => Stage.Find<ChatMessageList>()!.Views
        .Where(view => view.Node.Active)
        .SelectMany(view => view.Node.FindAll<Label>())
        .Select(label => label.PlainText)
        .ToArray());

    /// <summary>
    /// The second argument is a count and not the last number: Lines(50, 101) runs from 50 to 150.
    /// </summary>
    internal static IEnumerable<StagedMessage> Lines(int first, int count) =>
        Enumerable.Range(first, count).Select(number => new StagedMessage("Dee", $"line {number}"));

    private Player Arrive(string name) => world.Join().Called(name).InCityChat();
}
