using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Driver;

public sealed class MonkeyTests
{
    [Fact]
    public void AShortRunFromANewSaveGetsIntoTheGame() =>
        Assert.Contains(SceneNames.DRESSUP_SCENE_NAME, Play(StartingSave.New).Visited);

    [Fact]
    public void AShortRunFromAnAdvancedSaveRepeatsExactly() =>
        Assert.Equal(Play(StartingSave.Advanced).Summary, Play(StartingSave.Advanced).Summary);

    [Fact]
    public void TheWatchdogNoticesWhatLogsNoError()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        player.FinishesLoading();
        var watchdog = new Watchdog(player);

        player.Do(() => CoinsSystem.Wallet.Add(-1_000_000));
        Complains("A balance is negative", () => watchdog.Check(player.Get(Glance.Take)));
        player.Do(() => CoinsSystem.Wallet.Add(1_000_000));

        player.Do(() => Scenes.Load(SceneNames.BLANK_SCENE_NAME));
        var nowhere = player.Get(Glance.Take);
        Complains("No way out", () =>
        {
            for (var taps = 0; taps < 5000; taps++)
            {
                watchdog.CountTap();
                watchdog.Check(nowhere);
            }
        });

        player.OpenMap();
        player.Do(() => MultiplayerController.LoadingContent = true);
        Complains("An overlay stays", watchdog.AwaitControls);

        player.Close();
        File.WriteAllText(Path.Combine(player.DataFolder, "SaveData.save"), "scribble");
        player.Open();
        player.Sees("Damaged save");
        Complains("A save did not load", watchdog.CheckFiles);
    }

    private static Diary Play(StartingSave save)
    {
        using var troop = new Troop(seed: 1, save);
        troop.Play(tapCount: 300);
        return troop.Monkeys[0].Diary;
    }

    private static void Complains(string complaint, Action check) =>
        Assert.Contains(complaint, Assert.Throws<PlayException>(check).Message);
}
