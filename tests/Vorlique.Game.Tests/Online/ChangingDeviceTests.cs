/*
 * Plays one account from several simulated devices in one world and checks which save wins, whose
 * coins are added and what stays on each device. The constructor registers `first` and then lets
 * `second` join as a guest, so a test begins with the account's owner and a guest whose coins are
 * already noted. The tests then cut connections, close devices or write to the backend. SaveOf
 * names the save a device plays from, KeptBy the one set aside when another took its place.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

public sealed class ChangingDeviceTests : IDisposable
{
    private readonly Player first = Player.Start();
    private readonly Player second;
    private readonly int guestCoins;
    private readonly string hashLeaf;

    public ChangingDeviceTests()
    {
        first.Register();
        hashLeaf = $"Progress/live/{first.Uid}/save/hash";
        second = first.World.Join();
        guestCoins = second.Coins;
    }

    private string Hash => first.World.Backend.GetAsync(hashLeaf).Result.ToString();

    public void Dispose() => first.Dispose();

    [Fact]
    public void ADroppedConnectionCostsNothingAtTheNextChangeOfDevice()
    {
        first.Earn(1000);
        var coins = first.Coins;
        first.GoOffline();
        first.Wait(2);
        first.GoOnline();

        second.SwitchToRegistered();
        Assert.Equal(coins + guestCoins, second.Coins);
        first.Sees("Logged out");
        Assert.Equal(coins, CoinsKeptBy(first));
    }

    [Fact]
    public void ADeviceThatComesBackAfterAnotherHasPlayedAndLeftTakesItsSaveAndKeepsItsOwn()
    {
        first.GoOffline();
        first.Earn(5);
        var unsent = first.Coins;
        second.SwitchToRegistered();
        second.Earn(900);
        var newer = second.Coins;
        second.Close();

        first.GoOnline();
        first.Do(FileDatabase.ForceSave);
        first.Sees("progress that was missing on this device", seconds: 10);
        first.Tap("OK");
        first.FinishesLoading();
        // Device and server both hold the other device's total, and the unsent total survives only
        // in the file set aside.
        Assert.Equal((newer, newer, unsent), (first.Coins, first.CoinsOnServer, CoinsKeptBy(first)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AKeptSaveCopiedOverTheSaveComesBackToItsAccountOrToAGuest(bool wasGuest)
    {
        var laptop = first.World.Join(new PlayerOptions { WaitsForLoading = false });
        laptop.FinishesLoading();
        laptop.Earn(5);
        var kept = laptop.Coins;
        laptop.SwitchToRegistered();
        // The switch itself sets a guest's save aside, so that branch only signs out again. The
        // other makes the copy by hand and then earns 900 more, which must be gone once the copy
        // is back.
        if (wasGuest)
        {
            laptop.Relaunching(() => laptop.Do(() => MultiplayerController.SignOut().Forget()));
        }
        else
        {
            kept = laptop.Coins;
            File.Copy(SaveOf(laptop), KeptBy(laptop), overwrite: true);
            laptop.Earn(900);
        }

        laptop.Close();
        File.Copy(KeptBy(laptop), SaveOf(laptop), overwrite: true);
        laptop.Open();
        if (wasGuest)
        {
            laptop.Tap("Accept");
            laptop.Tap("No, thanks");
        }

        laptop.FinishesLoading();
        Assert.Equal(kept, laptop.Coins);
        laptop.StillSavesAndHears();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARestoredBackupGivesWayToHerNewerSave(bool playedElsewhereMeanwhile)
    {
        var save = $"Progress/live/{first.Uid}/save";
        var backup = first.Stored(save);
        first.UploadMoreOftenThanADeviceRemembers();
        var coins = first.Coins;
        first.Close();
        first.Store(save, backup);
        if (playedElsewhereMeanwhile)
        {
            second.SwitchToRegistered();
            second.Close();
        }

        first.Open();
        Assert.Equal((coins, coins), (first.Coins, first.CoinsOnServer));
        if (playedElsewhereMeanwhile)
        {
            // The backup holds a new player's coins, as many as a guest starts with, and the other
            // device's switch added its own: with 100 each, 200. That save loses to hers and is
            // set aside, here and later on the second device.
            Assert.Equal(guestCoins * 2, CoinsKeptBy(first));
            first.Close();
            second.Open();
            Assert.Equal((coins, guestCoins * 2), (second.Coins, CoinsKeptBy(second)));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnotherDeviceTakesOverAPrizeThatIsStillOnScreen(bool closed)
    {
        first.Do(() => RewardsPopup.Present("Congratulations!", [new CurrencyReward(RewardType.Coins, 500)]));
        // Read with the prize on screen but not yet in the wallet, which is why the 500 is added
        // separately below.
        var coins = first.Coins;
        if (closed)
        {
            first.Close();
        }

        second.SwitchToRegistered();
        Assert.Equal(coins + 500 + guestCoins, second.Coins);
    }

    [Fact]
    public void WhatSheEarnsDuringAnUploadComesAlongToAnotherDevice()
    {
        second.EnterPassword();
        // The lag keeps the forced save under way while the second 5 coins are earned. With 100
        // coins at the start on both devices, the switch must give 100 + 5 + 5 + 100 = 210.
        first.SetLag(0.2);
        second.Relaunching(() =>
        {
            second.Press(Key.Enter);
            first.Earn(5);
            first.Do(FileDatabase.ForceSave);
            first.Earn(5);
        });

        Assert.Equal(guestCoins * 2 + 10, second.Coins);
    }

    [Fact]
    public void AnIdleDeviceHandsTheAccountOverAtOnce()
    {
        var coins = first.Coins + guestCoins;
        // Typed in advance, so the 0.8 seconds below cover only the handover.
        second.EnterPassword();
        second.Press(Key.Enter);
        second.Until(() => CoinsSystem.Wallet.Balance == coins, seconds: 0.8);
    }

    [Fact]
    public void AnUploadWhoseAnswerIsLostDoesNotComeBackOverLaterProgress()
    {
        first.Earn(5);
        first.SetLag(1);
        // The server now has the save with the 5 coins, but the device has not heard so; the 70
        // are earned on top of it offline.
        CutOnceTheUploadHasLanded(first, () => first.Do(FileDatabase.ForceSave));
        first.Earn(70);
        var coins = first.Coins;
        first.Close();

        first.GoOnline();
        first.Open();
        Assert.Equal(coins, first.Coins);
        // Equal coins alone would not show that uploads go through again, so one is forced to its
        // end.
        Assert.True(first.Await(FileDatabase.ForceSaveAsync));
    }

    [Fact]
    public void ASwitchWhoseAnswerIsLostAddsTheGuestsMoneyOnce()
    {
        var coins = first.Coins;
        first.Close();
        second.EnterPassword();
        second.SetLag(0.5);
        CutOnceTheUploadHasLanded(second, () => second.Press(Key.Enter));
        second.SetLag(0);
        second.GoOnline();
        second.Relaunching(() => second.Tap("OK"));

        // The lost switch had already put the guest's coins on the server. With 100 each, this
        // second one must end at 200, not 300.
        second.SwitchToRegistered();
        Assert.Equal(coins + guestCoins, second.Coins);
    }

    [Fact]
    public void ASwitchToACopyFromALaterBuildAsksForAnUpdateAndSignsNobodyOut()
    {
        // Under a hash that the first device knows, so that it plays on as the later build would.
        var copy = UploadFromALaterBuild(Hash.Trim('"'));
        var owner = first.Uid;

        second.EnterPassword();
        second.Press(Key.Enter);
        second.Sees("newer version", seconds: 10);
        second.Relaunching(() => second.Tap("OK"));

        Assert.Equal((AuthenticationMethod.Anonymous, guestCoins), (second.Method, second.Coins));
        Assert.Equal((owner, copy), (first.Uid, first.Stored($"Progress/live/{owner}/save/data")));
    }

    [Fact]
    public void ADeviceOvertakenByALaterBuildAsksForAnUpdateAndHarmsNeitherSave()
    {
        first.Earn(5);
        var coins = first.Coins;
        var copy = UploadFromALaterBuild("0f");

        first.Sees("newer version", seconds: 10);
        first.Tap("OK");
        first.Sees("newer version", seconds: 10);
        var owner = first.Uid;
        first.Close();

        // `first` is closed by now, so `second` reads the stored data, and below decodes the file
        // that `first` left on disk.
        Assert.Equal(copy, second.Stored($"Progress/live/{owner}/save/data"));
        var file = File.ReadAllBytes(SaveOf(first));
        Assert.Equal(coins, second.Get(() => CoinsSystem.Wallet.BalanceIn(SaveSerializer.Deserialize(file)!)));
    }

    private static string SaveOf(Player player) => Path.Combine(player.DataFolder, "SaveData.save");

    private static string KeptBy(Player player) => Path.Combine(player.DataFolder, "SaveData_unsent.save");

    /// <summary>
    /// Takes the balance from the file set aside, not from the running wallet. A missing file
    /// throws, so a test that calls this also proves that a save was set aside.
    /// </summary>
    private static int CoinsKeptBy(Player player)
    {
        var file = File.ReadAllBytes(KeptBy(player));
        return player.Get(() => CoinsSystem.Wallet.BalanceIn(SaveSerializer.Deserialize(file)!));
    }

    /// <summary>Gives the copy's data as it is stored.</summary>
    private string UploadFromALaterBuild(string hash)
    {
        // The quotes belong to the data: it is a JSON string that goes into the object below as it
        // is and can be compared with what Stored returns.
        var data = $"\"{Convert.ToBase64String(SaveSerializer.Serialize(new() { ["Pets"] = new RecordOfALaterBuild() }))}\"";
        first.World.Backend.SetAsync($"Progress/live/{first.Uid}/save", $$"""{"data":{{data}},"hash":"{{hash}}"}""").Wait();
        return data;
    }

    /// <summary>
    /// Goes offline after the server has taken an upload and before the device hears of it. The
    /// hash is read before `start`, and its change shows that the write has landed. The caller sets
    /// a lag beforehand, which leaves time to cut the connection.
    /// </summary>
    private void CutOnceTheUploadHasLanded(Player uploader, Action start)
    {
        var hash = Hash;
        start();
        Assert.True(uploader.World.RunUntil(() => Hash != hash, seconds: 30));
        uploader.GoOffline();
    }
}
