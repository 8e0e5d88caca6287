using Vorlique.Game.Core;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

public sealed class SavingTests
{
    [Fact]
    public void ClosingTheWindowLosesNothingEvenWhileOffline()
    {
        using var player = Player.Start();
        var (uid, coins) = (player.Uid, player.Coins);
        player.Earn(250);
        player.GoOffline();

        player.Close();
        player.GoOnline();
        player.Open();

        Assert.Equal((uid, coins + 250), (player.Uid, player.Coins));
    }

    [Fact]
    public void ASaveFileCutShortGivesTheSaveBeforeIt()
    {
        using var player = Player.Start();
        player.Earn(100);
        player.Do(FileDatabase.ForceSave);
        var coins = player.Coins;
        player.Earn(1);
        player.Close();
        var file = Path.Combine(player.DataFolder, "SaveData.save");
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..200]);

        player.Open();

        Assert.Equal(coins, player.Coins);
        Assert.Single(player.Get(() => CrashReports.All.ToArray()));
    }

    [Fact]
    public void AWriteThatFailedIsRepeatedByTheNextSave()
    {
        using var player = Player.Start();
        var obstacle = Directory.CreateDirectory(Path.Combine(player.DataFolder, "SaveData.save.tmp"));
        player.Earn(100);
        var coins = player.Coins;
        player.ChangeScene();
        obstacle.Delete();

        player.ChangeScene();
        player.Kill();
        player.Open();

        Assert.Equal(coins, player.Coins);
    }

    [Fact]
    public void GoingBackToAnEarlierSaveIsUploadedToo()
    {
        using var player = Player.Start();
        player.Register();
        var coins = player.Coins;

        foreach (var change in new[] { 10, 50, -50 })
        {
            player.Earn(change);
            Assert.True(player.Await(FileDatabase.ForceSaveAsync));
        }

        Assert.Equal(coins + 10, player.CoinsOnServer);
    }

    [Fact]
    public void AnUnreadableServerCopyIsAskedForAgainAndNeverCountsAsTaken()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        player.FinishesLoading();
        player.Register();
        var save = $"Progress/live/{player.Uid}/save";
        var (olderCoins, olderData) = (player.Coins, player.Stored($"{save}/data"));
        player.Earn(500);
        player.Close();
        player.Store(save, """{"data": "not a save", "hash": "from another device"}""");

        player.Open();
        player.Sees("Could not load progress from server");
        Assert.False(player.Get(() => FileDatabase.Loaded));
        player.Store($"{save}/data", olderData);
        player.Tap("OK");

        player.Until(() => FileDatabase.Loaded);
        Assert.Equal(olderCoins, player.Coins);
    }
}
