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

    /// <summary>The day whose box is on offer, also when midnight has passed since.</summary>
    internal static DateTime LocalDate => DateTime.UnixEpoch.AddDays(Record.Data.absoluteLastLoginDay);

    internal static bool DayIsOver => Today > Record.Data.absoluteLastLoginDay;

    /// <summary>Something is to be had or a day has begun, so the player should be greeted as soon as nothing else is open.</summary>
    internal static bool GreetingIsDue => boxIsDue || BoxToReopen is not null || Today != Record.Data.absoluteLastLoginDay;

    internal static DailyStreak Streak => new(Record.Data, Rewards.Count);

    private static int Today => MultiplayerController.GetCurrentAbsoluteLocalDay();

    private static DailyRewardLootboxObject? BoxToReopen => Rewards.ElementAtOrDefault(Record.Data.boxToReopen);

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
        if (!SceneNames.IsInHomeScene || BaseScene.Shows<LootboxCardSelectionPopup>())
        {
            return;
        }

        if (BoxToReopen is { } box)
        {
            box.Reward();
        }
        else if (boxIsDue)
        {
            BaseScene.OpenOnce<DailyRewardSimplifiedPopup>(
                PopupNames.DAILY_REWARD_SIMPLIFIED_POPUP_NAME,
                popup => popup.Setup(Streak.NeedsRepair, Streak.BoxIndex),
                closeOnBackgroundClick: false);
        }
    }

    /// <summary>Records that an envelope was opened, which takes the day's box unless an advertisement has paid for it.</summary>
    public static void DailyRewardClaimed()
    {
        if (BoxToReopen is not null)
        {
            Record.Change(data => data.boxToReopen = -1);
        }
        else if (boxIsDue)
        {
            boxIsDue = false;
            Streak.Claim();
            Record.Save();
            EventManager.DailyRewardClaimed(DailyRewardToGiveIndex);
        }
    }

    public static void StreakRepaired()
    {
        Streak.Repair();
        Record.Save();
    }

    public static void StreakNotRepaired()
    {
        boxIsDue = false;
        Streak.GiveUp();
        Record.Save();
    }

    /// <summary>Owes the player one more envelope of a box, for which she has watched an advertisement.</summary>
    internal static void OweEnvelope(DailyRewardLootboxObject box, IEnumerable<int> opened) => Record.Change(data =>
        (data.boxToReopen, data.openedEnvelopes) = (Rewards.Index().First(each => each.Item == box).Index, [.. opened]));

    internal static List<int> EnvelopesOpenedIn(DailyRewardLootboxObject box) =>
        box == BoxToReopen ? [.. Record.Data.openedEnvelopes] : [];

    internal static void OnDataLoaded()
    {
        boxIsDue = false;
        MobileNotifications.Instance?.AddNotificationAction(DAILY_REWARD_STREAK_MOBILE_NOTIFICATION_ID, ScheduleStreakEndingNotification);
    }

    private static void ScheduleStreakEndingNotification()
    {
        var wanted = Unlocked && Settings.GetSettingState(Setting.DailyStreak);
        if (wanted && Streak.ReminderTime(Clock.Now, Today) is { } time)
        {
            var reminder = new Notification("Daily Bonus", "Check today's bonus to continue your daily bonus streak", time, id: 0);
            MobileNotifications.Instance?.AddNotification(DAILY_REWARD_STREAK_MOBILE_NOTIFICATION_ID, reminder);
        }
    }
}
