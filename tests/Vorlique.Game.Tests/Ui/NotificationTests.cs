/*
 * Tests the list of notices: when a notice comes up, in which scenes, in what order, and when the
 * list opens, folds or holds a row back. Notices are known by their id, so scheduling an id again
 * updates its row and Cancel removes it. Most tests schedule through Add or a local helper, wait
 * for the list to settle, and then judge by what can be seen, located or tapped.
 */
using Vorlique.Engine;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Ui;

public sealed class NotificationTests
{
    [Fact]
    public void ANoticeFollowsThePlayerUntilItIsTapped()
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() => Notifications.ScheduleActionableNotification(
            "Landed", "Welcome", Clock.Now.AddSeconds(10), () => heard.Add("tapped"), "arrival", onShow: () => heard.Add("shown")));
        player.Wait(9);
        Assert.False(player.CanSee("Landed"));
        player.Sees("Landed", seconds: 2);

        player.GoTo(Sandbox.Second);
        var row = player.Locate("Landed");
        // No wait after the first tap, so the second hits the same spot before the row has had
        // time to go.
        player.Tap(row.X, row.Y, thenWait: 0);
        player.Tap(row.X, row.Y);
        player.GoTo(Sandbox.First);

        Assert.False(player.CanSee("Landed"));
        // One entry each: showing the row again in the second scene does not call onShow again,
        // and the double tap counts once.
        Assert.Equal(["shown", "tapped"], heard);
    }

    [Fact]
    public void ANoticeShowsOnlyInItsScenesWithItsLatestText()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            Notifications.ScheduleActionableNotification("Old text", "", Clock.Now, null, "known", [Sandbox.Second]);
            // Same id as the line before, so this replaces the text and leaves one row, as the
            // count of 1 in the second scene confirms.
            Notifications.ScheduleActionableNotification("New text", "", Clock.Now, null, "known", [Sandbox.Second]);
            Notifications.ScheduleActionableNotification("Cancelled", "", Clock.Now.AddSeconds(0.5), null, "cancelled");
            Notifications.Cancel("cancelled");
        });
        player.Wait(2);
        // The notice is due, but this scene is not in its list. The cancelled one would have come
        // up within these two seconds.
        Assert.Equal(0, player.Get(() => Notifications.Instance!.Holder.GetActiveChildrenCount()));

        player.GoTo(Sandbox.Second);

        player.Sees("New text");
        Assert.Equal(1, player.Get(() => Notifications.Instance!.Holder.GetActiveChildrenCount()));
    }

    [Fact]
    public void RowsStackNewestFirstAndANewOneReopensTheList()
    {
        using var player = Sandbox.Start();
        player.Do(() => Add("Row A", "Row B", "Row C"));
        player.Sees("Row A");
        player.Tap("#Notifications");
        player.DoesNotSee("Row A");

        player.Do(() => Notifications.Cancel("Row B"));
        player.Wait(1);
        // Removing a row leaves the folded list folded; the new row added next is what opens it.
        Assert.False(player.CanSee("Row A"));
        player.Do(() => Add("Row D"));
        player.Wait(1);

        // A smaller Y is higher on the screen, so the newer row stands above the older one.
        Assert.True(player.Locate("Row D").Y < player.Locate("Row C").Y);
        Assert.False(player.CanSee("Row B"));
        player.ScrollTo("Row A");
    }

    [Fact]
    public void ARowWhoseTextGrowsPushesTheNextOneOnEvenUnderThePointer()
    {
        using var player = Sandbox.Start();
        player.Do(() => Add("Row A", "Row B"));
        player.Wait(3);
        var row = player.Locate("Row B");
        // The pointer rests on the row whose text is about to grow, and that must not stop the
        // rows from moving.
        player.MoveTo(row.X, row.Y);
        player.Do(() => Notifications.ScheduleActionableNotification(
            "Row B", string.Join(' ', Enumerable.Repeat("longer", 20)), Clock.Now, null, id: "Row B"));
        player.Wait(2);
        // Row A is the older one and stands below, so the longer text has pushed it out of reach
        // until the list is scrolled.
        Assert.False(player.CanTap("Row A"));

        player.ScrollTo("Row A");

        Assert.True(player.CanTap("Row A"));
    }

    /// <summary>
    /// In the first case the pointer rests on the row and holds the new one back even after three
    /// seconds. In the second it is off the screen, and the row still has to be in place 0.2
    /// seconds after the news.
    /// </summary>
    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 0.2)]
    public void ARowStaysUnderTheFingerThatReachesForIt(bool hovers, double secondsAfterNews)
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() => Schedule("Row A"));
        player.Wait(3);
        var row = player.Locate("Row A");
        player.MoveTo(hovers ? row.X : -1, hovers ? row.Y : -1);
        player.Do(() => Schedule("Row B"));
        // The holder can already have the new notice while its row is still held back, so this
        // waits for the notice and not for the row.
        player.Until(() => Notifications.Instance!.Holder.HasNotification("Row B"));
        player.Wait(secondsAfterNews);
        player.Tap(row.X, row.Y);

        Assert.Equal(["Row A"], heard);
        player.Sees("Row B");

        // Passes the title to the callback, so heard tells which of the two rows received the tap.
        void Schedule(string title) =>
            Notifications.ScheduleActionableNotification(title, "", Clock.Now, () => heard.Add(title), id: title);
    }

    [Fact]
    public void ARowThatWaitedForThePointerComesOnceNoOtherIsLeft()
    {
        using var player = Sandbox.Start();
        player.Do(() => Add("Row A"));
        player.Wait(3);
        var row = player.Locate("Row A");
        player.MoveTo(row.X, row.Y);
        player.Do(() => Add("Row B"));
        player.Until(() => Notifications.Instance!.Holder.HasNotification("Row B"));
        // The pointer has not moved, so what lets Row B in is that the row it was resting on has
        // gone.
        player.Do(() => Notifications.Cancel("Row A"));

        player.Sees("Row B");
    }

    [Fact]
    public void ALongListScrollsToItsOldestRow()
    {
        using var player = Sandbox.Start();
        // The full stop keeps "Row 1." from also being the beginning of "Row 10." and the others.
        player.Do(() => Add([.. Enumerable.Range(1, 14).Select(number => $"Row {number}.")]));
        player.Wait(2.5);
        Assert.False(player.CanTap("Row 1."));

        player.ScrollTo("Row 1.");

        Assert.True(player.CanTap("Row 1."));
    }

    [Fact]
    public void APressElsewhereFoldsTheListAndStillReachesWhatWasPressed()
    {
        // Uses the real game instead of the sandbox, because the press has to reach a competition
        // behind the list.
        using var player = Player.Start();
        player.Do(() => Add("Row A", "Row B"));
        player.Locate("Row A");

        player.Tap(TutorialState.FirstCompetitionName);

        player.Sees("Dress up");
        player.DoesNotSee("Row A");
    }

    [Fact]
    public void ANoticeThatKeepsComingBackOpensTheListOnlyOnceInAWhile()
    {
        using var player = Sandbox.Start();
        player.Do(() => Add("Row A"));
        player.Sees("Row A");

        // Thirty rounds of about two seconds make roughly a minute, in which the list may open
        // three to six times. After 300 quiet seconds it must open again at once.
        var timesSeen = Enumerable.Range(0, 30).Count(_ => Renew());
        Assert.InRange(timesSeen, 3, 6);
        Assert.Equal(1, player.Get(() => Notifications.Instance!.Holder.GetActiveChildrenCount()));
        player.Wait(300);
        Assert.True(Renew());

        // Takes the notice away, brings it back and tells whether the list opened for it. The
        // pause after Cancel lets the row go before its id is used again.
        bool Renew()
        {
            player.Do(() => Notifications.Cancel("Row A"));
            player.Wait(1);
            player.Do(() => Add("Row A"));
            player.Wait(1);
            return player.CanSee("Row A");
        }
    }

    /// <summary>
    /// Uses each title as the id too, so tests can cancel or update a row by its title. The last
    /// title is the newest and ends up on top.
    /// </summary>
    private static void Add(params string[] titles)
    {
        foreach (var title in titles)
        {
            Notifications.ScheduleActionableNotification(title, "", Clock.Now, null, id: title);
        }
    }
}
