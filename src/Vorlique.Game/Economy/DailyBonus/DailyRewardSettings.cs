using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The daily bonus: one box a day for a player who keeps coming back. A level reward unlocks it.</summary>
public static class DailyRewardSettings
{
    public const string DAILY_REWARD_STREAK_MOBILE_NOTIFICATION_ID = "DailyRewardStreak";

    private static bool boxIsDue;

    /// <summary>One box for each day of a streak.</summary>
    public static IReadOnlyList<DailyRewardLootboxObject> Rewards => DailyRewardTable.Instance.Boxes;

    public static int DailyRewardToGiveIndex => Streak.BoxIndex;

    public static int CurrentWeekDayIndex => Record.Data.consecutivePlayedDays % 7;

    public static bool Unlocked
    {
        get => Record.Data.unlocked;
        set
        {
            if (value != Unlocked)
            {
                Record.Change(data => data.unlocked = value);
                UpdateDailyRewards();
            }
        }
    }

    internal static SavedRecord<DailyRewardSettingsSaveData> Record { get; } = new("DailyRewardSettings");

    internal static DateTime LocalDate => MultiplayerController.GetCurrentDateTime(MultiplayerController.ServerTime).Date;

    private static int Today => MultiplayerController.GetCurrentAbsoluteLocalDay();

    private static DailyStreak Streak => new(Record.Data, Rewards.Count);

    /// <summary>Counts today's visit and, where popups may greet the player, offers the box that is due.</summary>
    public static void UpdateDailyRewards()
    {
        if (!FileDatabase.Loaded || !MultiplayerController.ServerTimeAvailable)
        {
            return;
        }

        boxIsDue = Streak.Visit(Today) && Unlocked;
        if (!Unlocked)
        {
            Streak.Reset();
        }

        Record.Save();
        SpecialOffers.Update();
        if (boxIsDue && SceneNames.IsInHomeScene)
        {
            BaseScene.OpenOnce<DailyRewardSimplifiedPopup>(
                PopupNames.DAILY_REWARD_SIMPLIFIED_POPUP_NAME,
                popup => popup.Setup(Streak.NeedsRepair, Streak.BoxIndex),
                closeOnBackgroundClick: false);
        }
    }

    /// <summary>Records that today's box was taken; only the first call of a day acts.</summary>
    public static void DailyRewardClaimed()
    {
        if (boxIsDue)
        {
            boxIsDue = false;
            Streak.Claim(Today);
            Record.Save();
            EventManager.DailyRewardClaimed(DailyRewardToGiveIndex);
        }
    }

    public static void StreakNotRepaired()
    {
        boxIsDue = false;
        Streak.GiveUp(Today);
        Record.Save();
    }

    internal static void OnDataLoaded()
    {
        boxIsDue = false;
        MobileNotifications.Instance?.AddNotificationAction(DAILY_REWARD_STREAK_MOBILE_NOTIFICATION_ID, ScheduleStreakEndingNotification);
    }

    private static void ScheduleStreakEndingNotification()
    {
        var wanted = Unlocked && Settings.GetSettingState(Setting.DailyStreak);
        if (wanted && DailyStreak.ReminderTime(Clock.Now, Today - Record.Data.absoluteLastRewardClaimedDay) is { } time)
        {
            var reminder = new Notification("Daily Bonus", "Check today's bonus to continue your daily bonus streak", time, id: 0);
            MobileNotifications.Instance?.AddNotification(DAILY_REWARD_STREAK_MOBILE_NOTIFICATION_ID, reminder);
        }
        else
        {
            MobileNotifications.Instance?.RemoveNotification(DAILY_REWARD_STREAK_MOBILE_NOTIFICATION_ID);
        }
    }
}
