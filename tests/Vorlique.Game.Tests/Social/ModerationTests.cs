/*
 * Checks how players report, block, remove and ban in the city chat. Ana, whose messages give
 * offence, and bea, who reacts to them, are both in the room before a test begins; cleo joins
 * where a moderator or a bystander is needed. StartReport opens the choice of message from ana's
 * profile, after which a test taps a message and then a reason. Reports are counted in the store
 * below ana's code, so a duplicate shows even if the screen hides it.
 */
using Vorlique.Engine;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Tests.Online;
using Vorlique.Protocol;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Social.CityChatTests;

namespace Vorlique.Game.Tests.Social;

public sealed class ModerationTests : IDisposable
{
    private readonly World world = new();
    private readonly Player ana;
    private readonly Player bea;

    public ModerationTests()
    {
        ana = world.Join().Called("Ana").InCityChat();
        bea = world.Join().Called("Bea").InCityChat();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void AMessageIsReportedOnceAndTheOperatorReadsIt()
    {
        ana.Say("buy my stuff");
        bea.Say("no thanks");
        StartReport();
        ana.Say("said meanwhile");
        // While she chooses, bea sees ana's messages alone: her own reply is left out, and what
        // ana says meanwhile is held back until the report is done.
        Assert.Equal(["Ana", "buy my stuff"], Conversation(bea));

        bea.Tap("buy my stuff");
        bea.Tap("Spamming");
        bea.Sees("Player reported successfully.");
        bea.Sees("said meanwhile");
        var report = Assert.Single(DataJson.Parse(ana.Stored($"Default/live/Feedback/Players/{ana.Uid}/Reports")).Children.Values);
        // Tapping Spamming is stored as reason 3, together with the text and the code of whoever
        // reported.
        Assert.Equal(("buy my stuff", bea.Uid, 3), (report["message"].Text, report["reporterUID"].Text, report["reason"].Integer));

        // The memory of the report has to survive a restart, and a different reason does not make
        // it a new one.
        bea.Restart();
        bea.InCityChat();
        StartReport();
        bea.Tap("buy my stuff");
        bea.Tap("Other");
        bea.Sees("You have already reported this message.");
    }

    /// <summary>
    /// When heard, the report leaves with a lag of 3 and the connection goes before the answer.
    /// Otherwise bea is offline before she taps. Both must end in a single report after the game is
    /// opened again.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AReportIsMadeOnceThoughSheClosesTheGameBeforeItsAnswer(bool isHeard)
    {
        ana.Say("buy my stuff");
        StartReport();
        bea.Tap("buy my stuff");
        bea.SetLag(isHeard ? 3 : 0);
        if (!isHeard)
        {
            bea.GoOffline();
        }

        bea.Tap("Spamming", thenWait: 0.5);
        bea.GoOffline();
        bea.Close();
        bea.GoOnline();
        bea.Open();
        bea.InCityChat();
        Assert.Single(DataJson.Parse(ana.Stored($"Default/live/Feedback/Players/{ana.Uid}/Reports")).Children);
        StartReport();
        bea.Tap("buy my stuff");
        bea.Tap("Other");
        bea.Sees("You have already reported this message.");
    }

    [Fact]
    public void AReportWithoutAConnectionIsNotSaidToHaveFailed()
    {
        ana.Say("buy my stuff");
        StartReport();
        bea.Tap("buy my stuff");
        bea.GoOffline();
        bea.Tap("Spamming");
        // The report is kept for later, so this is no error; it must arrive once after
        // reconnecting.
        bea.Sees("Your report goes out as soon as you are online.", seconds: 10);
        bea.GoOnline();
        bea.Wait(15);

        Assert.Single(DataJson.Parse(ana.Stored($"Default/live/Feedback/Players/{ana.Uid}/Reports")).Children);
    }

    [Fact]
    public void CancellingAReportLeavesWhatSheWasWriting()
    {
        ana.Say("buy my stuff");
        bea.Type("no th");
        StartReport();
        bea.Tap("Cancel");
        bea.Sees("no th");
    }

    [Fact]
    public void OnlyFiveReportsGoThroughInOneRunAndAFailedOneDoesNotCount()
    {
        var uid = ana.Uid;
        // This report fails and must not use up one of the five. The same key then succeeds, so k0
        // to k4 go through and k5 is the sixth.
        Assert.Equal(ReportPlayerMessageFailureReason.Connection, Report("k0", about: "nobody"));
        Assert.All(Enumerable.Range(0, 5), number => Assert.Equal(ReportPlayerMessageFailureReason.None, Report($"k{number}", uid)));
        Assert.Equal(ReportPlayerMessageFailureReason.TooManyReports, Report("k5", uid));

        // Deleting the account relaunches the game, which begins a new run with a new allowance,
        // so the refused k5 now passes.
        bea.Relaunching(() => bea.Do(() => MultiplayerController.DeleteAccount().Forget()));
        Assert.Equal(ReportPlayerMessageFailureReason.None, Report("k5", uid));

        ReportPlayerMessageFailureReason Report(string key, string about) => bea.Await(() =>
            PlayerFeedback.SendReportAsync(new ChatMessage { Key = key, sender = new() { UID = about } }, PlayerChatOffense.Other));
    }

    [Fact]
    public void ABlockedPlayerIsNoLongerHeardByWhoeverBlockedHer()
    {
        var cleo = world.Join().InCityChat();
        ana.Say("first");
        bea.Tap("#Face of Ana");
        bea.Tap("Block");
        ana.Say("second");

        // Cleo serves as the control: once she has the message it has gone out, and its absence at
        // bea's is due to the block.
        cleo.Sees("second");
        Assert.False(bea.CanSee("second"));
    }

    [Fact]
    public void AModeratorRemovesAMessageBansItsSenderAndLetsHerBack()
    {
        var cleo = world.Join().Called("Cleo").InCityChat();
        ana.Say("something rude");
        Assert.False(cleo.CanSee("#Remove message"));
        cleo.AsModerator().Tap("#Remove message");
        // The notice replaces the text for the sender and the moderator too, not just for the
        // bystander.
        Assert.All([ana, bea, cleo], player => player.Sees("Message removed."));
        cleo.Tap("#Write a message");
        cleo.Say("Enough");
        bea.Sees("MODERATOR");

        cleo.Tap("#Face of Ana");
        cleo.Tap("Ban");
        cleo.Tap("Spamming");
        cleo.Sees("Operation completed successfully!");
        // Ana still has the chat open when the ban takes effect, so what she writes there must be
        // stopped as well as her next entry.
        ana.Say("unheard");
        ana.Tap("#Close");
        ana.AskForCityChat();
        ana.Sees("You are banned from chatting, reason - Spamming. ");
        Assert.False(bea.CanSee("unheard"));

        cleo.Tap("OK");
        cleo.Tap("Unban");
        ana.InCityChat().Say("sorry");
        bea.Sees("sorry");
    }

    [Fact]
    public void ARemovedMessageStaysRemovedAtTheTopAndItsViewServesAgain()
    {
        var room = ana.CityRoom();
        world.Post(room, Lines(1, 101));
        var second = DataJson.Parse(ana.Stored($"{room}/Messages")).Children.Keys.ElementAt(1);
        ana.Store($"{room}/Messages/{second}", "null");
        world.Post(room, Lines(102, 1));
        bea.Wait(1);
        Assert.Equal(["Dee", "Message removed.", "line 3"], Conversation(bea)[..3]);

        world.Post(room, Lines(103, 1));
        ana.Say("in a used view", "and another");
        StartReport();
        Assert.Equal(["Ana", "in a used view", "and another", "12:00"], Conversation(bea));
    }

    /// <summary>
    /// Needs a message from ana in bea's list, since her face there is the way to the profile.
    /// </summary>
    private void StartReport()
    {
        bea.Tap("#Face of Ana");
        bea.Tap("Report");
    }
}
