/*
 * Supplies the gallery pages for rewards, payment, buffs, the level ladder, daily rewards,
 * envelopes and the wheel. Most go through InRoom, which enters the room, runs one action inside
 * the game and may tap something afterwards. OnLadder climbs the ladder and taps one reward, while
 * InLootbox starts from an InRoom page and goes on to the envelopes. The actions change wallets,
 * stars and saved days directly, so they rely on the fresh player that GalleryTool starts for each
 * page.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class EconomyGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        InRoom("RewardsPopup", () => RewardsPopup.Present("Collect Your Reward!", [Coins(250), new CurrencyReward(RewardType.Bucks, 3)])),
        InRoom("RewardsPopup-clothes", () => RewardsPopup.Present("Congratulations!", TenItems())) with { Seconds = 3 },
        InRoom("RewardsPopup-pack", () => RewardsPopup.Present("Congratulations!", [Catalogue.Packs[0]])),
        InRoom("RewardsPopup-collecting", () => RewardsPopup.Present("Congratulations!", [Coins(250)]), "Collect") with { Seconds = 0 },
        InRoom("ChooseInGamePaymentMethodPopup", AskForPayment),
        InRoom("NotEnoughCoinsPopup", () => NotEnoughCurrencyPopup.Open(RewardType.Coins, missing: 11)),
        InRoom("NotEnoughBucksPopup", () => NotEnoughCurrencyPopup.Open(RewardType.Bucks, missing: 11)),
        InRoom("NotEnoughCherriesPopup", () => NotEnoughCurrencyPopup.Open(RewardType.Cherries, missing: 11)),
        InRoom("NotEnoughTokensPopup", () => NotEnoughCurrencyPopup.Open(RewardType.Tokens)),
        InRoom("IAPShopPopup", () => IAPShopPopup.Open()),
        InRoom("IAPShopPopup-bucks", () => IAPShopPopup.Open(RewardType.Bucks)),
        InRoom("Notifications-buffs", StartBuffs),
        InRoom("LevelUpPopup", ReachLevelTwo) with { Seconds = 3.5 },
        InRoom("LevelRewardsScene-start", () => Scenes.Load(SceneNames.LEVEL_REWARDS_SCENE_NAME)),
        InRoom("LevelRewardsScene", ClimbLadder) with { Seconds = 3 },
        OnLadder("LevelRewardPopup", "Hair Colors"),
        OnLadder("LevelRewardPopup-clothes", "Mermaid Gown"),
        OnLadder("LevelRewardPopup-voting", "Voting Power"),
        OnLadder("LevelRewardPopup-locked", "Half Flying Duration"),
        InRoom("DailyRewardSimplifiedPopup", () => DailyRewardSettings.Unlocked = true),
        InRoom("DailyRewardSimplifiedPopup-missed", MissADay),
        InLootbox("LootboxCardSelectionPopup-opening", taps: 0) with { Seconds = 1.3, Overlaps = true },
        InLootbox("LootboxCardSelectionPopup", taps: 0) with { Seconds = 4.5 },
        InLootbox("LootboxCardSelectionPopup-picked", taps: 1),
        InLootbox("LootboxCardSelectionPopup-unsealed", taps: 2) with { Seconds = 0.35 },
        InLootbox("LootboxCardSelectionPopup-prize", taps: 2) with { Seconds = 3.5 },
        InRoom("WheelOfFortuneScene", GoToWheel),
        InRoom("WheelOfFortuneScene-spinning", GoToWheel, "#Spin"),
        InRoom("WheelOfFortuneScene-empty", GoToWheelWithoutTokens),
    ];

    private static void GoToWheel() => Scenes.Load(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME);

    private static void GoToWheelWithoutTokens()
    {
        // The tokens are spent before the scene loads, so the wheel opens with an empty wallet.
        TokensSystem.SpendTokens(TokensSystem.Wallet.Balance);
        GoToWheel();
    }

    private static CurrencyReward Coins(int amount) => new(RewardType.Coins, amount);

    /// <summary>
    /// Gives at most ten items, no two with the same external type; with fewer types the list is
    /// shorter.
    /// </summary>
    private static List<ClothingObject> TenItems() =>
        [.. ClothesFilter.GetBaseRewardableClothesList().DistinctBy(item => item.ExternalType).Take(10)];

    /// <summary>
    /// The page's Seconds start only after the optional tap. RewardsPopup-collecting sets them to 0
    /// to catch the moment after Collect is tapped.
    /// </summary>
    private static GalleryPage InRoom(string name, Action open, string? thenTap = null) => new(name, player =>
    {
        player.Do(Progress.EnterRoom);
        player.Wait(0.5);
        player.Do(open);
        if (thenTap is not null)
        {
            player.Tap(thenTap);
        }
    });

    private static GalleryPage OnLadder(string name, string reward) => new(name, player =>
    {
        player.Do(ClimbLadder);
        player.Wait(2);
        // The reward is found by its text, so it has to be scrolled to before the tap, and a
        // changed label breaks the page.
        player.ScrollTo(reward);
        player.Tap(reward);
    });

    private static GalleryPage InLootbox(string name, int taps) => new(name, player =>
    {
        // Only the steps of this inner page are used. Its name and Seconds have no effect, because
        // GalleryTool reads those from the outer page.
        InRoom(name, () => DailyRewardSettings.Unlocked = true, "Claim").Reach(player);
        for (var tap = 0; tap < taps; tap++)
        {
            // The prompt is checked before each tap: the first tap picks an envelope and the
            // second opens it. With taps at 0 the loop is skipped and the cards stay as they were
            // dealt.
            player.Sees(tap == 0 ? "Pick an envelope" : "Tap to open it!");
            player.Wait(0.6);
            player.Tap("#Envelope");
        }
    });

    private static void AskForPayment() => BaseScene.Instance!.OpenPopup<ChooseInGamePaymentMethodPopup>(
        PopupNames.CHOOSE_IN_GAME_PAYMENT_METHOD_POPUP_NAME,
        popup =>
        {
            popup.Effect = () => "Your results come 2h 30m sooner.\nSkip 1 of 3";
            popup.Setup([(ContentLockType.Bucks, 1), (ContentLockType.Ads, 0)], "gallery", "SKIP TIME", null, null);
        });

    /// <summary>
    /// Durations are in milliseconds, so the first buff lasts an hour and the second ten seconds.
    /// </summary>
    private static void StartBuffs()
    {
        PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, TimeSpan.MillisecondsPerHour);
        PlayerBuffsSystem.AddBuff(BuffType.HalfTravelDuration, 10_000);
    }

    private static void ReachLevelTwo()
    {
        Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(2));
        // InRoom has already entered the room once. It is entered again after the stars are
        // earned, so that the room starts with the new level reached.
        Progress.EnterRoom();
    }

    private static void ClimbLadder()
    {
        // Three stars beyond the level 4 threshold put the player a little way into that level,
        // not exactly on its edge.
        Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(4) + 3);
        // Level 3's free reward is granted before the scene loads. Both ! marks rely on that level
        // existing and having one.
        PlayerLevelSystem.GetLevelByID(3)!.FreeTierReward!.Reward();
        Scenes.Load(SceneNames.LEVEL_REWARDS_SCENE_NAME);
    }

    private static void MissADay()
    {
        var streak = (DailyRewardSettingsSaveData)FileDatabase.GetEntry("DailyRewardSettings")!;
        (streak.unlocked, streak.consecutivePlayedDays, streak.boxesLeft) = (true, 9, [8]);
        // The right side runs first: the last login moves back two days and the last claim gets
        // the same value. If the login day was 100, both become 98, which leaves day 99 without a
        // visit.
        streak.absoluteLastRewardClaimedDay = streak.absoluteLastLoginDay -= 2;
        // Must come after the edits above, since it works out the daily rewards from the changed
        // entry.
        DailyRewardSettings.UpdateDailyRewards();
    }
}
