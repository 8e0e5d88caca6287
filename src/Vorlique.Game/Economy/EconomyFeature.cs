/*
 * Plugs the economy into the game. Register declares the save types, registers scenes and popups
 * by name, and hands the bars, menus and notifications their factories and sources. It then queues
 * two launch steps: CheckTables touches the tables, and StartSystems has the saved data loaded
 * into the systems and subscribes them to game events. After launch, control comes back here
 * through those subscriptions, and through the account switch, which merges balances into another
 * save.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>Registers the wallets, levels, rewards, shop, daily bonus and prize wheel.</summary>
public static class EconomyFeature
{
    /// <summary>
    /// Most of what is passed on here is a factory or a handler, so little is built at this point.
    /// The two session objects are created by their lambdas when setup calls them, and the table
    /// checks and event wiring wait for their launch steps.
    /// </summary>
    public static void Register(GameSetup setup)
    {
        AllowSaveRecords();
        RegisterScreens(setup);
        FillBars();
        setup.InSessionRoot(() => new ItemDiscountSystem());
        setup.InSessionRoot(() => new DailyGreeting());
        setup.OnCleanup(CleanupStep.PlayerLevelSystem, PlayerLevelSystem.Dispose);
        AccountSwitch.OnCarryOver += CarryCurrenciesInto;
        setup.OnLaunch(LaunchStep.Tables, CheckTables);
        setup.OnLaunch(LaunchStep.Systems, StartSystems);
    }

    private static void AllowSaveRecords()
    {
        SaveRecords.Allow<StatisticsSaveData>();
        SaveRecords.Allow<PlayerBuffsSystemSaveData>();
        SaveRecords.Allow<PlayerLevelSystemSaveData>();
        SaveRecords.Allow<LevelRewardObjectSaveData>();
        SaveRecords.Allow<LevelRewardsPopupLikesBarSaveData>();
        SaveRecords.Allow<PlayerLevelButtonSaveData>();
        SaveRecords.Allow<DailyRewardSettingsSaveData>();
        SaveRecords.Allow<ItemDiscountSystemSaveData>();
    }

    private static void RegisterScreens(GameSetup setup)
    {
        setup.Scene(SceneNames.LEVEL_REWARDS_SCENE_NAME, PlayerLevelRewardsScene.Build);
        setup.Scene(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME, WheelOfFortune.Build);
        setup.Popup(PopupNames.REWARDS_POPUP_NAME, PopupCanvas.Overlay, RewardsPopup.Build);
        setup.Popup(PopupNames.CHOOSE_IN_GAME_PAYMENT_METHOD_POPUP_NAME, PopupCanvas.Overlay, ChooseInGamePaymentMethodPopup.Build);
        // The shop is the one popup here that goes on the Normal canvas; the others, including the
        // one for choosing a payment method, go on Overlay.
        setup.Popup(PopupNames.IAP_SHOP_POPUP_NAME, PopupCanvas.Normal, IAPShopPopup.Build);
        setup.Popup(PopupNames.LEVEL_UP_POPUP_NAME, PopupCanvas.Overlay, LevelUpPopup.Build);
        setup.Popup(PopupNames.LEVEL_REWARD_POPUP_NAME, PopupCanvas.Overlay, LevelRewardPopup.Build);
        setup.Popup(PopupNames.DAILY_REWARD_SIMPLIFIED_POPUP_NAME, PopupCanvas.Overlay, DailyRewardSimplifiedPopup.Build);
        setup.Popup(PopupNames.LOOTBOX_CARD_SELECTION_POPUP_NAME, PopupCanvas.Overlay, LootboxCardSelectionPopup.Build);
        setup.Popup(PopupNames.UNLOCK_WHEEL_OF_FORTUNE_POPUP_NAME, PopupCanvas.Overlay, () => new BaseUnlockFeaturePopup().Build(
            Icons.Wheel,
            "The wheel is locked",
            "Unlock <b>Chicago</b> to spin the Wheel of Fortune for clothes and prizes!"));
        setup.Popup(PopupNames.UNLOCK_LEVEL_REWARDS_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () =>
            new UnlockFeatureByCompetitionsCompletedPopup().Build(
                Icons.Gift,
                "Level rewards are locked",
                "Complete more competitions to collect a reward for every level you reach!"));
        // One popup for each wallet, named after its currency, so a wallet added to Wallet.All
        // gets its popup without a new line here. The currency is declared inside the loop, so
        // each factory keeps its own.
        foreach (var wallet in Wallet.All)
        {
            var currency = wallet.Currency;
            setup.Popup(NotEnoughCurrencyPopup.PopupNameOf(currency), PopupCanvas.Overlay, () => NotEnoughCurrencyPopup.Build(currency));
        }
    }

    private static void FillBars()
    {
        TopBar.Add(TopBarSlot.Level, PlayerLevelIndicatorButton.Build);
        // Each call of such a lambda makes a new bar object before building its node, so two
        // builds share no bar instance.
        TopBar.Add(TopBarSlot.Coins, () => new BuyCoinsBar().Build());
        TopBar.Add(TopBarSlot.Bucks, () => new BuyBucksBar().Build());
        TopBar.Add(TopBarSlot.Cherries, () => new BuyCherriesBar().Build());
        TopBar.Add(TopBarSlot.Tokens, () => new BuyTicketsBar().Build());
        BottomMenu.Add(BottomTab.Shop, () => new BottomMenuPremiumNavigationView());
        BottomMenu.Add(BottomTab.Wheel, () => new BottomMenuWheelOfFortuneNavigationView());
        ContextualMenu.Add(MenuEntry.LevelRewards, () => new NavigationViewLevelRewardsButton());
        InGameNotificationSettings.Add(InGameNotificationType.BuffDuration, BuffDurationNotificationTracker.Build);
        Notifications.AddSource(PlayerBuffsSystem.StateCountdowns);
        Notifications.AddSource(SpecialOffers.StateOffers);
        // The list of discounts itself is ignored: a change only makes the shop tab announce its
        // offers.
        ItemDiscountSystem.OnDiscountedItemsChanged.SubscribeForGood(_ => BottomMenuPremiumNavigationView.AnnounceOffers());
    }

    // Each table is read on first use; using them here makes a mistake in one stop the launch.
    private static void CheckTables() =>
        _ = (PlayerLevelSystem.PlayerLevels, DailyRewardTable.Instance, WheelTable.Instance, ShopTable.Instance);

    /// <summary>
    /// Runs as the Systems launch step. What needs the save goes through WhenLoaded; the rest are
    /// subscriptions that are not undone here, so running this twice would make the handlers run
    /// twice.
    /// </summary>
    private static void StartSystems()
    {
        foreach (var wallet in Wallet.All)
        {
            FileDatabase.WhenLoaded(wallet.Load);
        }

        FileDatabase.WhenLoaded(PlayerLevelSystem.OnDataLoaded);
        FileDatabase.WhenLoaded(DailyRewardSettings.OnDataLoaded);
        FileDatabase.WhenLoaded(SpecialOffers.Withdraw);
        // LeftOver is read when the session ends, not now; with nothing left over, the null check
        // skips the payment.
        MultiplayerController.OnSessionEnding += () => Payout.LeftOver?.Pay();
        MultiplayerController.OnServerTimeMeasured += PlayerBuffsSystem.BringTimesBackTo;
        MultiplayerController.OnServerTimeMeasured += ItemDiscountSystem.BringTimesBackTo;
        EventManager.OnCompetitionEntered.SubscribeForGood((competition, _) => SpecialOffers.MarkNoticed(competition));
        EventManager.OnCompetitionCompleted.SubscribeForGood(SpecialOffers.OnCompetitionCompleted);
        // Starts a chain: changed competition statistics make the level be resolved again, and a
        // level change then sends the new LevelID to the player's profile through the handler
        // below.
        EventManager.OnCompetitionStatisticsChanged.SubscribeForGood(_ => PlayerLevelSystem.ResolvePlayerCurrentLevel());
        EventManager.OnPlayerLevelChanged.SubscribeForGood(level => PlayerProfiles.UpdateLevel(level.LevelID));
        // These three handlers run in this order after each scene load: left-over rewards are
        // paid, then the daily rewards are updated, then the level-up popup is considered. An
        // exception in one keeps the later ones from running.
        Scenes.Loaded += _ => RewardsPopup.PayLeftOver();
        Scenes.Loaded += _ => DailyRewardSettings.UpdateDailyRewards();
        Scenes.Loaded += _ => PlayerLevelSystem.ResolveLevelUpPopupState();
    }

    /// <summary>Coins and bucks add up. Of the cherries she keeps the larger sum.</summary>
    private static void CarryCurrenciesInto(Dictionary<string, SaveData> save)
    {
        // The balance in the save is read before it is overwritten: 300 coins there and 200 here
        // become 500. This step must run once per switch, as a second run on the same save would
        // add the 200 again and give 700.
        foreach (var wallet in new[] { CoinsSystem.Wallet, BucksSystem.Wallet })
        {
            wallet.SetBalanceIn(save, wallet.BalanceIn(save) + wallet.Balance);
        }

        // With 40 cherries in the save and 25 here, 40 remain, not 65. Unlike the sums above,
        // repeating this changes nothing.
        CherriesSystem.Wallet.SetBalanceIn(save, Math.Max(CherriesSystem.Wallet.BalanceIn(save), CherriesSystem.Wallet.Balance));
    }
}
