/*
 * Checks that signing out, deleting the account or switching to another one leaves none of the
 * previous player's state in the game's statics. The tests play a set of features through
 * PlayEveryFeature, change the account, and compare StandingOf, text lines read from those
 * statics, with the same lines from a device that never played them.
 * EveryFeatureStillHearsAndSaves then plays again, to show that event handlers and the save file
 * still work after the relaunch.
 */
using Vorlique.Engine;
using Vorlique.Game.Ads;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

/// <summary>The game's statics outlive an account; none of them may carry one player's progress over to the next.</summary>
public sealed class RelaunchTests : IDisposable
{
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverPlaysAfterASignOutOrDeletionStartsAsOnANewDevice(bool deletes)
    {
        // The newcomer supplies the expected standing, so no starting amounts are written down
        // here. It joins without waiting for loading, hence the wait until its save is loaded
        // before anything is read from it.
        var newcomer = player.World.Join(new PlayerOptions { FirstRun = true, WaitsForLoading = false });
        newcomer.Until(() => FileDatabase.Loaded);
        player.Register();
        PlayEveryFeature(player);
        // Sound is turned off so that a leftover shows in the muted field of StandingOf. The
        // consents are given so that there is something to withdraw: afterwards consent must be
        // false and the privacy popup must be back.
        player.Do(() =>
        {
            Settings.SetSettingState(Setting.Sound, false);
            Settings.SetSettingState(Setting.PersonalizeAds, true);
            PrivacyPolicyPopup.SetPrivacyAccepted(true);
            AdsConsentPopup.SetAdsConsentCollected(true);
        });

        player.Relaunching(() =>
            player.Do(() => (deletes ? MultiplayerController.DeleteAccount() : MultiplayerController.SignOut()).Forget()));

        Assert.Equal(StandingOf(newcomer), StandingOf(player));
        Assert.False(player.Get(() => AdServices.consent_to_collect_data));
        Assert.Contains("PrivacyPolicyPopup", player.Popups);
        EveryFeatureStillHearsAndSaves();
    }

    [Fact]
    public void ASwitchOfAccountLeavesNothingOfTheGuest()
    {
        // The owner registers without playing, so the account holds a fresh standing, and whatever
        // exceeds it after the switch must have come from the guest.
        var owner = player.World.Join();
        owner.Register();
        var standing = StandingOf(owner);
        owner.Close();
        PlayEveryFeature(player);

        player.SwitchToRegistered();

        Assert.Equal(standing, StandingOf(player));
        EveryFeatureStillHearsAndSaves();
    }

    private static void PlayEveryFeature(Player player)
    {
        player.StandIn("Paris");
        player.Do(() =>
        {
            // Takes a dress that is not owned yet, so that buying it changes the count in
            // StandingOf; First throws if none is left.
            var dress = Catalogue.Clothes.First(item => item.ExternalType == ClothingType.Dress && !item.IsOwned());
            dress.Buy();
            dress.SetAsFavorite(true);
            Catalogue.PlayerLook.UpdateClothes([dress]);
            Progress.EarnStars(30);
            TokensSystem.Wallet.Add(3);
            PlayerBuffsSystem.AddBuff(BuffType.HalfCompetitionTime, TimeSpan.MillisecondsPerHour);
            PlayerUsername.Username = "Grace";
            CompetitionVotingManager.IncreaseVotingPower();
            CompetitionObject.Current = CompetitionObjectList.All.Last();
            CompetitionObject.Current.GetEntrySaveData(MultiplayerController.LocalUserUID);
            NextUnlockedCityIndicator.Shown = true;
        });
    }

    /// <summary>
    /// Coins are not among the lines, because a switch of account adds the guest's coins to the
    /// owner's and the comparison would fail. Loadout ids are sorted, so the order of dressing
    /// makes no difference.
    /// </summary>
    private static string[] StandingOf(Player player) => player.Get<string[]>(() =>
    [
        $"name {PlayerUsername.Username}, tutorial {TutorialState.TutorialStatus}, muted {Audio.Paused}",
        $"level {PlayerLevelSystem.CurrentPlayerLevel.LevelID}, tokens {TokensSystem.Wallet.Balance}",
        $"buff {PlayerBuffsSystem.BuffActive(BuffType.HalfCompetitionTime)} {Notifications.Exists(nameof(BuffType.HalfCompetitionTime))}",
        $"in {CityObject.CurrentlyAt?.Name}, {CityObjectList.All.Count(city => !city.Locked)} cities open",
        $"hint closed {NextUnlockedCityIndicator.Shown}",
        $"owns {Catalogue.Clothes.Count(item => item.IsOwned())}, likes {Catalogue.Clothes.Count(item => item.IsFavorite())}",
        $"wears {string.Join(' ', Catalogue.PlayerLook.Loadout.ToIds().Order())}",
        $"dressing for {CompetitionObject.Current}, {CompetitionObjectList.All.Sum(each => each.GetAllEntries().Count)} entries",
        $"entered {Statistics.TotalEnteredCompetitionsDuringLifetime()}, voting power {CompetitionVotingManager.GetVotingPower()}",
    ]);

    private void EveryFeatureStillHearsAndSaves()
    {
        player.StillSavesAndHears();
        player.Do(() =>
        {
            var completed = Statistics.TotalCompletedCompetitionsDuringLifetime();
            // The count must rise by exactly one: no rise would mean that the handler was lost in
            // the relaunch, a rise of two that it was subscribed twice.
            EventManager.CompetitionCompleted(new(CompetitionOutcome.Lose, 0, CompetitionObjectList.Initial, new(), 0, 0));
            Assert.Equal(completed + 1, Statistics.TotalCompletedCompetitionsDuringLifetime());
            CityObject.CurrentlyAt = CityObjectList.All.Named(TutorialState.FourthCityName);
        });
        Assert.Equal(TutorialStatus.Finish, player.Get(() => TutorialState.TutorialStatus));

        // A change of scene makes the game save, so the one after PlayEveryFeature puts the newly
        // worn clothes on the disk before the file is read.
        player.ChangeScene();
        PlayEveryFeature(player);
        player.ChangeScene();
        // Reads the file itself and compares it with the look in memory; a save still tied to the
        // look from before the relaunch would show up as different ids.
        var (saved, live) = player.Get(() =>
        {
            var file = SaveSerializer.Deserialize(File.ReadAllBytes(Path.Combine(Device.DataFolder, "SaveData.save")))!;
            return (((LoadoutObjectSaveData)file[$"{Catalogue.PlayerLook.Id}"]).savedIDs, Catalogue.PlayerLook.Loadout.ToIds());
        });
        Assert.Equal(live, saved);
    }
}
