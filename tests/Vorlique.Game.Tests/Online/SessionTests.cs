/*
 * Checks the life of a connected session: starting offline, losing the server, signing in again,
 * the server clock, remote settings, names and reminders. Most tests act on the game through Do
 * and read its state through Get or Await, while Store and Stored change and read the server's
 * data from outside the game. Time belongs to the simulated world, so Wait and Skip decide how
 * much of it passes between two steps.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

public sealed class SessionTests
{
    private const string Settings = "Default/live/Info/settings";

    [Fact]
    public void AStartWithoutAConnectionWaitsAndGoesOnWhenItComes()
    {
        using var player = Player.Start(new PlayerOptions { StartsOffline = true, WaitsForLoading = false });
        // Long enough to show that the start neither gives up nor goes on with unloaded progress;
        // the sign-in and the push topics are checked only after the connection has come.
        player.Wait(10);
        player.Sees("Waiting for a connection");
        Assert.False(player.Get(() => FileDatabase.Loaded));

        player.GoOnline();

        player.FinishesLoading();
        Assert.Equal(AuthenticationMethod.Anonymous, player.Method);
        Assert.Equal(["allUsers", "newClothes", "newUpdate", "club"], player.Get(() => PushMessaging.Topics.ToArray()));
    }

    [Fact]
    public void WhenTheServerGoesAndComesBackTheGameSaysSoAndCarriesOn()
    {
        using var player = Player.Start();
        player.Register();
        player.ChangeScene();

        // The save is under way behind its overlay when the connection goes. Nothing of it may
        // remain in the player's way afterwards, which the empty list of popups checks.
        player.Do(() => MultiplayerController.WithOverlay(FileDatabase.ForceSaveAsync).Forget());
        player.GoOffline();
        player.Sees("Connection lost");
        Assert.False(player.Get(() => MultiplayerController.RequireOnline()));
        player.Tap("OK");
        player.GoOnline();
        player.Sees("Back online!");

        Assert.Empty(player.Popups);
        player.Earn(9);
        Assert.True(player.Await(FileDatabase.ForceSaveAsync));
        Assert.Equal(player.Coins, player.CoinsOnServer);
    }

    [Fact]
    public void ASignInThatFailsAtStartUpSaysSoAndIsTriedAgain()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        player.FinishesLoading();
        player.Register();
        var uid = player.Uid;
        // Without the cached token the game cannot sign in silently, so the restart has to ask.
        // Closing that first dialog is the failure that must be reported and followed by a second
        // attempt.
        player.Do(() => ProtectedStorage.Erase("CachedGoogleIDToken"));

        player.Restart();
        player.Tap("#Close");
        player.Sees("Something went wrong when trying to log you in.");
        player.Tap("OK");
        player.Sees("Your Vorlique account");
        // Name and password must match those that Register used, because the test ends by
        // expecting the same uid.
        player.Type("Ada");
        player.Press(Key.Enter);
        player.Type("a long secret");
        player.Press(Key.Enter);

        player.Until(() => FileDatabase.Loaded);
        Assert.Equal(uid, player.Uid);
    }

    [Fact]
    public void TheServerClockFollowsTheWorldAndDaysTurnAtLocalMidnight()
    {
        var zone = TimeZoneInfo.CreateCustomTimeZone("East", new TimeSpan(5, 30, 0), null, null);
        using var player = Player.Start(new PlayerOptions { TimeZone = zone });
        var today = player.Get(MultiplayerController.GetCurrentAbsoluteLocalDay);

        // The world starts at noon UTC, which is 17:30 in this zone. After 6 hours 29 minutes it
        // is 23:59 and still the same day, and one minute more turns it; a day counted in UTC
        // would not change until hours later.
        player.Skip(new TimeSpan(6, 29, 0));
        Assert.Equal(today, player.Get(MultiplayerController.GetCurrentAbsoluteLocalDay));
        player.Skip(TimeSpan.FromMinutes(1));

        Assert.Equal(today + 1, player.Get(MultiplayerController.GetCurrentAbsoluteLocalDay));
        var error = player.Get(MultiplayerController.GetWorldWideCurrentDateTime) - player.World.Time.GetUtcNow().UtcDateTime;
        Assert.InRange(error.TotalMilliseconds, -100, 100);
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(1.5)]
    public void ASleepInTheMiddleOfAProbeCountsOnce(double secondsIntoTheProbe)
    {
        using var player = Player.Start();
        player.SetLag(1);
        player.Do(MultiplayerController.UpdateServerTime);
        player.Wait(secondsIntoTheProbe);

        // The computer sleeps while the probe is on its way, and the server's timestamp is then
        // set to the time after the sleep. Counting the eight hours again as part of the probe's
        // travel time would put the clock off by hours, far beyond the 100 ms allowed.
        player.World.Time.Advance(TimeSpan.FromHours(8));
        player.Store("Default/live/Info/ts", $"{player.World.Time.GetUtcNow().ToUnixTimeMilliseconds()}");
        player.Wait(5);

        var error = player.Get(MultiplayerController.GetWorldWideCurrentDateTime) - player.World.Time.GetUtcNow().UtcDateTime;
        Assert.InRange(error.TotalMilliseconds, -100, 100);
    }

    [Fact]
    public void ATransactionOutlastsASleep()
    {
        using var player = Player.Start();
        var shows = $"{player.SeedDuels(1)[0]}/sc";
        player.Store(shows, "3");
        player.SetLag(1);
        // Child takes a path within the shard, so the leading shard name is cut off; Stored and
        // Store use the full path.
        player.Do(() => MultiplayerController.GetDatabaseShard(DatabaseShard.Default)
            .Child(shows["Default/".Length..])
            .RunTransactionAsync(count => count + 1)
            .Forget());

        // The hour passes while the transaction is still waiting for its answer. The result must
        // be 4: a 3 would mean that it was given up, a 5 that it was applied twice.
        player.Skip(TimeSpan.FromHours(1));
        player.Wait(3);

        Assert.Equal("4", player.Stored(shows));
    }

    [Fact]
    public void RemoteSettingsApplyAtOnceAndAnUpdateIsDemandedOnlyAfterTheTutorial()
    {
        using var player = Player.Start();
        player.ChangeScene();
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.ThirdCompetitionWon);

        // The cooldown of 5,000,000,000 is more than an int can hold, whose limit is
        // 2,147,483,647, so it has to be read as a long.
        player.Store(Settings, """{"av": 26, "vcd": 5000000000, "enabledAdLocations": [3]}""");
        player.Wait(2);
        Assert.Equal(5_000_000_000, player.Get(() => MultiplayerSettings.VoteCooldownInMiliseconds));
        // Neither setting is in the stored object, so these are the values the game falls back on.
        Assert.Equal((0, 4), player.Get(() => (MultiplayerSettings.MaxNumberOfFriends, MultiplayerSettings.AdsForBuck)));
        Assert.True(player.Get(() => MultiplayerSettings.IsAdLocationEnabled(AdLocation.MapSceneExit)));
        Assert.DoesNotContain("UpdateGamePopup", player.Popups);

        // Text where a number belongs must leave the last good value, 26, in force. The update is
        // then demanded from that value as soon as the tutorial is finished, and only once.
        player.Store($"{Settings}/av", "\"soon\"");
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.Finish);
        player.Wait(2);

        Assert.Single(player.Popups, "UpdateGamePopup");
        Assert.Equal(26, player.Get(() => MultiplayerSettings.SettingsDescriptionID));
    }

    [Fact]
    public void TheServersNameAndIconWinUnlessTheyAreTheDefaults()
    {
        using var player = Player.Start();
        var face = $"Default/live/Players/{player.Uid}/profile/basic/barebones";
        player.Do(() => PlayerUsername.Username = "Ada");
        player.Do(() => PlayerIcon.IconSpriteID = 1300);
        player.Wait(1);
        player.Close();
        // The server now holds a default name and an icon that differs from the local one. The
        // icon 1301 wins over the local 1300, while the default name loses to "Ada", which is sent
        // back to the server.
        player.Store(face, """{"username": "Anonymous", "iconID": 1301}""");

        player.Open();

        Assert.Equal(1301, player.Get(() => PlayerIcon.IconSpriteID));
        Assert.Equal("\"Ada\"", player.Stored($"{face}/username"));
    }

    [Fact]
    public void ANameChosenWithoutAConnectionIsSentOnceThereIsOneAgain()
    {
        using var player = Player.Start();
        player.GoOffline();
        player.Do(() => PlayerUsername.Username = "Ada");
        player.Wait(5);
        player.GoOnline();

        // The name is not set again after the connection returns, so the game has to remember it
        // and send it by itself. Reading the server before the flag clears would be too early.
        player.Until(() => !ChangedFace.IsWaiting);

        Assert.Equal("\"Ada\"", player.Stored($"Default/live/Players/{player.Uid}/profile/basic/barebones/username"));
    }

    [Fact]
    public void TypedTextCannotLeadAProfilePathElsewhere()
    {
        using var player = Player.Start();
        var uid = player.Uid;

        // A genuine uid must find its profile first; otherwise the null results below would prove
        // nothing. The texts that follow would make an empty, a parent or a deeper path.
        Assert.Equal(uid, player.Await(async () => (await PlayerProfiles.GetBasePlayerProfileAsync(uid))!.UID));
        foreach (var text in new[] { "", "..", $"{uid}/profile" })
        {
            Assert.True(player.Await(async () => await PlayerProfiles.GetBasePlayerProfileAsync(text) is null));
            Assert.False(player.Await(() => PlayerProfiles.AddNewGuildRequests(text, "Hello")));
        }
    }

    [Fact]
    public void FutureRemindersAreHandedOverOnPauseAndTakenBackOnResume()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            MobileNotifications.ResetEverything();
            var reminders = MobileNotifications.Instance!;
            reminders.AddNotification("past", new Notification("Past", "", Clock.Now, 1));
            reminders.AddNotification("dropped", new Notification("Dropped", "", Clock.Now.AddHours(1), 2));
            // Actions run on pause, before the reminders are handed over: this one removes its own
            // notification and the next one adds "Late". As "Past" is already due, "Late" is the
            // only one left to schedule.
            reminders.AddNotificationAction("dropped", () => reminders.RemoveNotification("dropped"));
            reminders.AddNotificationAction("late", () => reminders.AddNotification("late", new("Late", "", Clock.Now.AddHours(1), 3)));
        });

        player.SetPaused(true);
        Assert.Equal(["Late"], player.Get(() => LocalReminders.Scheduled.Select(each => each.Title).ToArray()));
        player.SetPaused(false);
        Assert.Equal(0, player.Get(() => LocalReminders.Scheduled.Count));
    }
}
