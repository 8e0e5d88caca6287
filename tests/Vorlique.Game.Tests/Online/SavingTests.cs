/*
 * Checks that progress reaches the disk and the server, and comes back after a close, a crash, a
 * damaged file, a full disk or the loss of the backend. Tests earn coins, make something fail, end
 * the game with Close, which lets it finish saving, or with Kill, which does not, and compare
 * balances after opening it again. A failing write is staged by a directory bearing the name of a
 * file the game wants to write, and deleting the directory makes the disk usable again.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Setup;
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
        // Going offline before the close leaves the disk as the only place the 250 coins can go.
        player.GoOffline();

        player.Close();
        player.GoOnline();
        player.Open();

        Assert.Equal((uid, coins + 250), (player.Uid, player.Coins));
    }

    [Fact]
    public void ClosingWaitsForAnUploadThatHasToWaitItsTurn()
    {
        using var player = Player.Start();
        player.Register();
        // The lag keeps the upload begun by ForceSave under way while one more coin is earned.
        // Close therefore has to wait for that upload and then for a second one that carries the
        // last coin.
        player.SetLag(0.53);
        player.Earn(100);
        player.Do(FileDatabase.ForceSave);
        player.Earn(1);
        var (uid, coins) = (player.Uid, player.Coins);
        player.Close();

        // The stored value is a JSON string, hence the quotes to trim, and holds the save as
        // Base64. A friend's device decodes it because the player's own game is closed by now.
        var onServer = player.Stored($"Progress/live/{uid}/save/data").Trim('"');
        var friend = player.World.Join();
        Assert.Equal(coins, friend.Get(() => CoinsSystem.Wallet.BalanceIn(SaveSerializer.Deserialize(Convert.FromBase64String(onServer))!)));
    }

    [Fact]
    public void ClosingWaitsForWhatSheHasJustDoneButNotForALostConnection()
    {
        using var player = Player.Start();
        // With this lag the name is still on its way at the first check and has arrived after the
        // wait of 1. Offline, the same call must not count as saving, or closing would wait for a
        // connection that may never come.
        player.SetLag(0.5);
        player.Do(() => PlayerProfiles.UpdateUsernameToServerAsync("Ada").InBackground());
        Assert.True(player.Get(() => VorliqueGame.IsSaving));
        player.Wait(1);
        Assert.False(player.Get(() => VorliqueGame.IsSaving));

        player.GoOffline();
        player.Do(() => PlayerProfiles.UpdateUsernameToServerAsync("Bea").InBackground());
        Assert.False(player.Get(() => VorliqueGame.IsSaving));
    }

    [Fact]
    public void ASignInThatDoesNotFitOnTheDiskHoldsUpNoStart()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        // The directory makes writing the sign-in fail. Loading must finish all the same, and the
        // restart after the directory is gone must give the same uid, not a new guest.
        var obstacle = Directory.CreateDirectory(Path.Combine(player.DataFolder, "sign-in.json.new"));
        player.FinishesLoading();
        var uid = player.Uid;
        obstacle.Delete();
        player.Restart();
        player.FinishesLoading();
        Assert.Equal(uid, player.Uid);
    }

    [Fact]
    public void ASaveFileCutShortGivesTheSaveBeforeItAndSaysSo()
    {
        using var player = StartWithoutWaitingAtLaterStarts();
        player.Earn(100);
        player.Do(FileDatabase.ForceSave);
        // Noted between two saves: ForceSave writes this balance and Close writes one coin more.
        // Cutting the newer file to 200 bytes leaves the older save to fall back on, so the last
        // coin is expected to be lost.
        var coins = player.Coins;
        player.Earn(1);
        player.Close();
        var file = Path.Combine(player.DataFolder, "SaveData.save");
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..200]);

        player.Open();
        player.Sees("the one before it");
        player.Sees("SaveData.save.damaged");
        player.Tap("OK");
        player.FinishesLoading();

        Assert.Equal(coins, player.Coins);
        Assert.Single(player.Get(() => CrashReports.All.ToArray()));
    }

    [Fact]
    public void AWriteThatFailedIsRepeatedByTheNextSave()
    {
        using var player = Player.Start();
        // The first change of scene fails to save because of this directory. Nothing is earned
        // before the second one, so it writes only if the failed save still counts as outstanding;
        // Kill then rules out that a save on closing hides a miss.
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

        // Relative to the start the balance goes to 10, 60 and back to 10, so the third save
        // matches the first. Skipping content because it was uploaded once before would leave 60
        // on the server.
        foreach (var change in new[] { 10, 50, -50 })
        {
            player.Earn(change);
            Assert.True(player.Await(FileDatabase.ForceSaveAsync));
        }

        Assert.Equal(coins + 10, player.CoinsOnServer);
    }

    [Fact]
    public void AChangeIsUploadedInTimeThoughNothingFollowsIt()
    {
        using var player = Player.Start();
        player.Register();
        player.Earn(1000);
        // No save, scene change or close follows the earning, so the upload has to come from the
        // game's own timing; the wait must stay longer than that takes.
        player.Wait(130);
        Assert.Equal(player.Coins, player.CoinsOnServer);
    }

    [Fact]
    public void AnUnreadableServerCopyIsAskedForAgainAndNeverCountsAsTaken()
    {
        using var player = StartWithoutWaitingAtLaterStarts();
        player.Register();
        var save = $"Progress/live/{player.Uid}/save";
        var (uploadedCoins, uploadedData) = (player.Coins, player.Stored($"{save}/data"));
        player.Earn(500);
        player.Kill();
        // Neither the data nor the hash comes from this device, so the start has to read the
        // server's copy and fails. Loaded must then stay false, as the local save may not stand in
        // for a copy that could not be read.
        player.Store(save, """{"data": "not a save", "hash": "from another device"}""");

        player.Open();
        player.Sees("Could not load progress from server");
        Assert.False(player.Get(() => FileDatabase.Loaded));
        // Puts back the readable data only; the foreign hash stays. The retry after OK therefore
        // takes the server's copy, and the 500 coins earned on this device are not expected back.
        player.Store($"{save}/data", uploadedData);
        player.Tap("OK");

        player.Until(() => FileDatabase.Loaded);
        Assert.Equal(uploadedCoins, player.Coins);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACrashLosesNoWheelPrizeEvenWhileTheWheelTurns(bool minimised)
    {
        using var player = Player.Start();
        player.Do(() => TokensSystem.Wallet.Add(1));
        Spin();
        player.SetPaused(minimised);
        Crash();
        // Fixed numbers, so this depends on the starting balances and on how a spin interrupted by
        // a crash is settled.
        Assert.Equal([4000, 10, 20, 1], player.Balances());

        Spin();
        // By now the wheel has stopped and the result is read live. Kill gives no chance for a
        // closing save, so the balances must already be on the disk to be the same after the
        // crash.
        player.Wait(30);
        var after = player.Balances();
        Crash();
        Assert.Equal(after, player.Balances());

        void Spin()
        {
            player.GoTo(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME);
            player.Do(() => Stage.Find<WheelOfFortune>()!.PressedSpinButton());
        }

        void Crash()
        {
            player.Kill();
            player.Open();
        }
    }

    [Fact]
    public void SheIsToldOnceThatProgressCannotBeSavedAndAgainWhenItCan()
    {
        using var player = Player.Start();
        var obstacle = Directory.CreateDirectory(Path.Combine(player.DataFolder, "SaveData.save.tmp"));
        player.Earn(100);
        var coins = player.Coins;
        player.Sees("can't be saved");
        // Writing goes on failing during these 20 seconds, yet neither a second popup nor a second
        // crash report may appear.
        player.Tap("OK", thenWait: 20);
        Assert.Empty(player.Popups);
        Assert.Single(player.Get(() => CrashReports.All.ToArray()));

        // Nothing more is earned from here on, so the good news has to come from the game's own
        // retry, and the kill shows that the retry really reached the disk.
        obstacle.Delete();
        player.Sees("being saved again");
        player.Kill();
        player.Open();
        Assert.Equal(coins, player.Coins);
    }

    [Theory]
    [InlineData("SaveData.save.tmp", "preferences.json.tmp")]
    [InlineData("SaveData.save.tmp")]
    public void HerAccountGivesBackWhatDidNotFitOnAFullDisk(params string[] unwritable)
    {
        using var player = StartWithoutWaitingAtLaterStarts();
        player.Register();
        player.Earn(5);
        player.Wait(4);
        var obstacles = unwritable
            .Select(name => Directory.CreateDirectory(Path.Combine(player.DataFolder, name))).ToList();
        // These coins cannot be written on this device, but Close still uploads them to her
        // account. The next start finds the device behind the account, fetches them and says so.
        player.Earn(100);
        var coins = player.Coins;
        player.Close();
        obstacles.ForEach(obstacle => obstacle.Delete());

        player.Open();
        player.Sees("progress that was missing on this device");
        player.Tap("OK");
        player.FinishesLoading();
        Assert.Equal(coins, player.Coins);
    }

    [Fact]
    public void ADiskThatIsFullAtASwitchOfAccountLeavesNoGuestsSaveInTheAccount()
    {
        using var player = StartWithoutWaitingAtLaterStarts();
        player.ChangeScene();
        var owner = player.World.Join();
        owner.Register();
        owner.Earn(1000);
        // A switch adds the guest's coins to the account's, so both the device and the server must
        // end with the sum. The blocked disk still holds the guest's save at the next start;
        // uploading that would replace the sum with the guest's coins alone.
        var together = player.Coins + owner.Coins;
        var obstacle = Directory.CreateDirectory(Path.Combine(player.DataFolder, "SaveData.save.tmp"));
        player.SwitchToRegistered();
        player.Close();
        obstacle.Delete();

        player.Open();
        player.Sees("progress that was missing on this device");
        player.Tap("OK");
        player.FinishesLoading();
        Assert.Equal((together, together), (player.Coins, player.CoinsOnServer));
    }

    [Fact]
    public void ASaveFromALaterBuildStopsTheStartAndStaysAsItIs()
    {
        using var player = StartWithoutWaitingAtLaterStarts();
        player.Close();
        var path = Path.Combine(player.DataFolder, "SaveData.save");
        // Replaces the save with one whose single entry has a type that can be written but is
        // refused on reading, as a file from a newer game would be.
        new SaveFile(path, null, _ => { }).Write(new() { ["Pets"] = new RecordOfALaterBuild() });
        var before = Saves();

        player.Open();
        player.Sees("newer version");
        player.Tap("OK", thenWait: 10);
        Assert.True(player.Get(() => Runtime.Current.QuitRequested));
        Assert.Equal(SceneNames.LOADING_SCENE_NAME, player.Scene);
        player.Close();
        Assert.Equal(before, Saves());

        // Takes in backups and copies set aside as well as the save itself, in name order, so a
        // file added, removed or rewritten makes the lists differ.
        List<byte[]> Saves() => [.. Directory.GetFiles(player.DataFolder, "*.save*").Order().Select(File.ReadAllBytes)];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HerProgressOutlivesTheBackend(bool hasAccount)
    {
        using var before = Player.Start();
        if (hasAccount)
        {
            before.Register();
        }

        before.Earn(100);
        before.Do(() => StagedDuels.GiveEntry(0, 0, 0));
        var coins = before.Coins;
        before.Close();

        // A new world has an empty backend; only the data folder is carried over, so whatever is
        // found afterwards came from the device. The hour that has passed lets the entry given
        // above run out.
        using var world = new World(start: World.DefaultStart.AddHours(1));
        var player = world.Join(new PlayerOptions { DataFolder = before.DataFolder, FirstRun = true, WaitsForLoading = false });
        // The new backend does not know the old account, so a registered player is asked to
        // register again, while a guest goes straight on.
        if (hasAccount)
        {
            player.Sees("Your Vorlique account");
            player.Type("Ada");
            player.Press(Key.Enter);
            player.Type("a long secret");
            player.Tap("Register");
        }

        // The results may be collected only once: after OK the prompt must be gone, and the
        // balance must be the one from before the loss.
        player.Tap("Tap to check results", thenWait: 2);
        player.Tap("OK");
        player.DoesNotSee("Tap to check results");
        Assert.Equal(coins, player.Coins);
    }

    /// <summary>
    /// The option also holds for later calls of Open, which then return while a popup is still
    /// holding up the loading. The first start has no such popup, so it is waited for here.
    /// </summary>
    private static Player StartWithoutWaitingAtLaterStarts()
    {
        var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        player.FinishesLoading();
        return player;
    }
}
