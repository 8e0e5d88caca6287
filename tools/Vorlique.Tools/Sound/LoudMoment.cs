/*
 * Plays busy parts of the game in a player without a window and returns what was heard. Record
 * starts a player whose frames go through Recorder, runs the moment's Play action, and collects
 * the samples from inside that player's game.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>A part of the game in which much is heard at once.</summary>
internal sealed record LoudMoment(string Name, Action<Player> Play)
{
    public static IEnumerable<LoudMoment> All =>
    [
        AfterPage("Wheel spin", "WheelOfFortuneScene-spinning", player => player.Wait(12)),
        AfterPage("Loot box", "LootboxCardSelectionPopup-prize", player => player.Wait(4)),
        AfterPage("Level-up", "LevelUpPopup", player => TapAfter(player, 3, "Claim all")),
        new("Result", player =>
        {
            player.OpenResults(likes: 10, rivalLikes: 3);
            TapAfter(player, 10, "Next");
            TapAfter(player, 5, "Collect");
        }),
        new("20 quick taps", player =>
        {
            player.Do(SettingsPopup.Open);
            var toggle = player.Locate("#Arrivals");
            for (var tap = 0; tap < 20; tap++)
            {
                player.Tap(toggle.X, toggle.Y, thenWait: 0.05);
            }
        }),
    ];

    /// <summary>Interleaved stereo, as the speakers would get it.</summary>
    public float[] Record()
    {
        using var player = Player.Start(new PlayerOptions { Seed = 1, BeforeStart = Recorder.Begin, Frame = Recorder.Frame });
        // Drops what was heard while the game started, so that the second Take returns only what
        // Play caused.
        player.Get(Recorder.Take);
        Play(player);
        return player.Get(Recorder.Take);
    }

    /// <summary>
    /// Single throws unless exactly one gallery page has this name. Reaching the page is part of
    /// the Play action, so its sounds are recorded too.
    /// </summary>
    private static LoudMoment AfterPage(string name, string page, Action<Player> play) => new(name, player =>
    {
        new EconomyGallery().Pages.Single(candidate => candidate.Name == page).Reach(player);
        play(player);
    });

    /// <summary>
    /// The wait after the tap belongs to the recording as well, so the sounds that the tap sets off
    /// are caught.
    /// </summary>
    private static void TapAfter(Player player, double seconds, string button)
    {
        player.Wait(seconds);
        player.Tap(button, thenWait: 2);
    }
}
