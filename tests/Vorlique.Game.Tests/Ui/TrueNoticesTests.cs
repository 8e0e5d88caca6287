/*
 * Starts a real player and checks the notification list and the scheduled reminders while flights,
 * duels, friend requests and messages come and go. Most assertions look at the number of notices
 * together with whether the list is unfolded, since a change may alter one without the other. The
 * Count, IsOpen and Reminders properties ask the running game afresh at each read, so they can be
 * compared before and after a step.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Ui;

/// <summary>Notices and reminders say what is true now, whatever the player does meanwhile.</summary>
public sealed class TrueNoticesTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case inherits notices
    /// from another, and Dispose ends the player that the case started.
    /// </summary>
    private readonly Player player = Player.Start();

    private int Count => player.Get(() => Notifications.Instance!.Holder.GetActiveChildrenCount());

    private bool IsOpen => player.Get(() => Notifications.Instance!.Holder.Active);

    private string[] Reminders => player.Get(() => LocalReminders.Scheduled.Select(reminder => reminder.Title).ToArray());

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnArrivalIsToldOnTimeThoughSheOpensASideMenuOrMinimises(bool minimises)
    {
        player.StandIn("Montreal", openUpTo: "Ottawa");
        player.FlyTo("Ottawa");
        player.GoTo(SceneNames.DRESSUP_SCENE_NAME);
        // TimeLeft is in milliseconds. It is read after the scene change, so time spent getting
        // there is already taken off.
        var left = player.Get(() => TravelController.TimeLeft / 1000.0);
        if (minimises)
        {
            player.Skip(TimeSpan.FromSeconds(left));
        }
        else
        {
            // One second passes with the menu open and the full remaining time after it closes, so
            // the arrival falls due while she is in the dress-up scene.
            player.Tap("#Filter", thenWait: 1);
            player.Tap("#Close", thenWait: left);
        }

        player.Sees("Arrived in:", seconds: 2);
    }

    [Fact]
    public void ARestartLosesNeitherTheReminderOfAFlightNorOneOfTwoDuels()
    {
        player.StandIn("Montreal", openUpTo: "Ottawa");
        player.FlyTo("Ottawa");
        player.Do(() =>
        {
            // Both entries give a reminder with the same title ending, so a count of 2 after the
            // restart shows that neither replaced the other.
            StagedDuels.GiveEntry(0, 0, 0);
            CompetitionObjectList.Initial.GetEntrySaveData("duel", isFriendDuel: true);
        });
        player.Restart();
        player.SetPaused(true);

        Assert.Equal(2, Reminders.Count(title => title.EndsWith("Competition has Ended!", StringComparison.Ordinal)));
        Assert.Contains("Finally Here!", Reminders);
    }

    [Fact]
    public void TheListOpensWhenAnEntryEndsAlsoAfterASkipAndTheBellForgetsABuffThatIsOver()
    {
        player.Do(() =>
        {
            StagedDuels.GiveEntry(0, 0, 0);
            PlayerBuffsSystem.AddBuff(BuffType.DoubleVoteRewards, 5_000);
        });
        player.OpenMap();
        player.Do(() => Notifications.Instance!.Hide());
        Assert.Equal((2, false), (Count, IsOpen));
        // The buff lasts 5,000 ms, so six seconds outlive it: the count drops from 2 to 1 while
        // the folded list stays folded.
        player.Wait(6);
        Assert.Equal((1, false), (Count, IsOpen));

        player.Do(() =>
        {
            var entry = CompetitionObjectList.Initial.LocalEntry!;
            // Moving the start back by the time left makes the entry end now. With 60 seconds
            // left, it would start 60 seconds earlier.
            entry.entryTimestamp -= CompetitionObjectList.Initial.TimeLeft(entry);
        });
        player.Wait(1);
        Assert.True(IsOpen);
    }

    [Fact]
    public void TheListOpensForANewEntryThoughTheSceneChangesAtOnce()
    {
        // The entry and the scene load happen in one call, so no frame lies between them in which
        // the list could open.
        player.Do(() =>
        {
            Notifications.Instance!.Hide();
            StagedDuels.GiveEntry(0, 0, 0);
            Scenes.Load(SceneNames.COMPETITIONMAP_SCENE_NAME);
        });
        player.Wait(1);
        Assert.Equal((1, true), (Count, IsOpen));

        player.Do(() => Notifications.Instance!.Hide());
        player.OpenMap();
        // The same entry, once folded away, must not unfold the list again in the next scene.
        Assert.Equal((1, false), (Count, IsOpen));
    }

    [Fact]
    public void ANewRequestOpensTheFoldedListAndOneThatCameUnderAChatIsStillToBeReadAfterIt()
    {
        player.Invent("Bea", 1, "pending");
        player.Sees("You have 1 pending friend request!");
        player.Tap("#Notifications");
        player.DoesNotSee("You have 1 pending friend request!");

        player.InCityChat();
        // This request arrives while the chat is open. Its notice must outlast the chat, but not
        // the visit made by tapping it.
        player.Invent("Cleo", 2, "pending");
        player.Wait(2);
        player.Tap("#Close", thenWait: 1);
        player.Tap("You have 2 pending friend requests!");
        player.Tap("#Close");
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        Assert.False(player.CanSee("You have 2 pending friend requests!"));

        player.Invent("Dora", 3, "pending");
        player.Sees("You have 3 pending friend requests!");
    }

    [Fact]
    public void UnreadMessagesKeepTheirNoticeUntilTheyAreReadThoughSheLooksAtHerFriends()
    {
        const string Notice = "You have unread messages";
        var friend = player.World.Join("Bea");
        player.Befriend(friend);
        friend.InChatWith(player).Say("hi");
        player.Sees(Notice);

        // Looking at the friends list does not count as reading; the notice goes once the chat
        // with that friend has been opened.
        player.OpenFriends().Tap("#Close");
        player.OpenMap();
        player.Sees(Notice);
        player.InChatWith(friend).Tap("#Close");
        player.DoesNotSee(Notice);
    }
}
