/*
 * Makes the trouble that reaches the monkey from outside: time passing, a wrong clock, a slow or
 * dead line, another window size, changed backend data, a restart or a crash. Mishaps pairs each
 * with a weight, and the methods act on the player, on the world or, through Store, on the
 * backend. The switches for connection and version toggle a kept state, isOffline here and
 * IsOutdated in the troop, which Calm reads to undo them.
 */
using Vorlique.Game.Online;
using static System.FormattableString;

namespace Vorlique.Tools;

// What befalls the monkey without its doing.
internal sealed partial class Monkey
{
    private const string SettingsPath = "Default/live/Info/settings";

    private static readonly (int Width, int Height)[] Windows = [(540, 960), (416, 1134), (768, 960), (1280, 720)];
    private static readonly double[] Lags = [0, 0, 0.1, 0.5, 2];
    /// <summary>
    /// These run from 0.02, which is 72 seconds, to 960, which is 40 days.
    /// </summary>
    private static readonly double[] SkippedHours = [0.02, 0.1, 0.5, 2, 8, 24, 24, 60, 24 * 40];
    /// <summary>
    /// Sizes only, as SetTheClock draws the direction.
    /// </summary>
    private static readonly double[] ClockErrorHours = [0.1, 1, 13, 24, 48, 24 * 365];

    private (int Width, int Height) window = Windows[0];
    private bool isOffline;

    /// <summary>
    /// Built anew at each read, so the weights follow the present state. While the watchdog is
    /// lost, version, connection, restart and crash weigh 0.
    /// </summary>
    private (double Weight, Action Make)[] Mishaps =>
    [
        (6, SkipTime),
        (2, Sleep),
        (2, SetTheClock),
        (5, ChangeLag),
        (1, Resize),
        (1, ChangeNewArrivals),
        (watchdog.IsLost ? 0 : 0.5, SwitchVersion),
        (watchdog.IsLost ? 0 : 4, SwitchConnection),
        (watchdog.IsLost ? 0 : 0.5, Restart),
        (watchdog.IsLost ? 0 : 0.4, Crash),
        (sparesTheSave ? 0 : 2, ClaimFromAnotherDevice),
    ];

    /// <summary>Null for a guest.</summary>
    private string? AccountId => player.Get(() =>
        MultiplayerController.AuthenticatedWith.IsAccount() && MultiplayerController.LocalUserUID is [_, ..] uid ? uid : null);

    /// <summary>
    /// Waits for the write to finish before the mishap goes on. The value must be JSON, so a string
    /// brings its own quotes.
    /// </summary>
    private void Store(string path, string json) => troop.World.Backend.SetAsync(path, json).GetAwaiter().GetResult();

    private void ChangeNewArrivals()
    {
        var status = dice.Next(3);
        Diary.Did(Invariant($"give the new arrivals status {status}"));
        Store($"{SettingsPath}/NABatchInfo/0/status", Invariant($"{status}"));
    }

    private void SwitchVersion()
    {
        troop.IsOutdated = !troop.IsOutdated;
        // The version is asked of the whole troop, so each monkey's tally begins anew, not just
        // hers.
        foreach (var monkey in troop.Monkeys)
        {
            monkey.tally.BeginAnew();
        }

        Diary.Did(troop.IsOutdated ? "ask for an update" : "ask for no update");
        // One above the build's own number while outdated: a build of 120 is met with 121, and
        // switching back stores 120.
        Store($"{SettingsPath}/av", Invariant($"{MultiplayerSettings.BuildSettingsDescriptionID + (troop.IsOutdated ? 1 : 0)}"));
    }

    private void ClaimFromAnotherDevice()
    {
        if (AccountId is { } uid)
        {
            Diary.Did("sign in on another device");
            Store($"Default/live/Players/{uid}/loggedInToken", "\"elsewhere\"");
        }
    }

    private void SkipTime()
    {
        var hours = Pick(SkippedHours);
        Diary.Did(Invariant($"skip {hours} h"));
        watchdog.CheckReminders();
        player.Skip(TimeSpan.FromHours(hours));
    }

    private void Sleep()
    {
        var hours = Pick(SkippedHours);
        Diary.Did(Invariant($"sleep {hours} h"));
        // Moves the wall clock of the troop's world, whereas SkipTime goes through the player.
        troop.World.MoveWallClock(TimeSpan.FromHours(hours));
    }

    private void SetTheClock()
    {
        var hours = Pick(ClockErrorHours) * (Chance(0.6) ? -1 : 1);
        Diary.Did(Invariant($"move the clock by {hours} h"));
        troop.World.MoveWallClock(TimeSpan.FromHours(hours));
    }

    private void ChangeLag()
    {
        var seconds = Pick(Lags);
        Diary.Did(Invariant($"lag {seconds} s"));
        player.SetLag(seconds);
    }

    private void Resize()
    {
        window = Pick(Windows);
        Diary.Did(Invariant($"resize {window.Width} {window.Height}"));
        player.Resize(window.Width, window.Height);
    }

    private void SwitchConnection()
    {
        // Flipped first, because the diary and the call below go by the new state.
        isOffline = !isOffline;
        tally.BeginAnew();
        Diary.Did(isOffline ? "offline" : "online");
        (isOffline ? player.GoOffline : (Action)player.GoOnline)();
    }

    /// <summary>Ends whatever keeps the backend's news from her.</summary>
    public void Calm()
    {
        Diary.Did("let all be quiet");
        player.SetLag(0);
        // Both switches are toggles, so each is called only where there is something to undo.
        // Otherwise it would bring the trouble on.
        if (isOffline)
        {
            SwitchConnection();
        }

        if (troop.IsOutdated)
        {
            SwitchVersion();
        }
    }

    public void Restart()
    {
        Diary.Did("restart");
        // Keeps the remembered size in step with a newly opened game, as Crash does too.
        window = Windows[0];
        watchdog.Restart();
        watchdog.CheckFiles();
    }

    private void Crash()
    {
        Diary.Did("crash");
        tally.BeginAnew();
        window = Windows[0];
        player.Kill();
        player.Open();
    }
}
