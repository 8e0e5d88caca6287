using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Services;

namespace Vorlique.Tools;

/// <summary>Holds the notices and reminders that a player reads against her records. Inside a game only.</summary>
internal static class Tidings
{
    private const string Requests = "pending friend request";
    private const string Messages = "You have unread messages";

    /// <summary>In milliseconds; also how far a reminder may be off.</summary>
    private const long ShortestReminder = 2000;

    /// <summary>News that comes once, and that no record keeps.</summary>
    private static readonly string[] Passing = ["declined your challenge", "Your challenge ended with the friendship", "You're trending!"];

    /// <summary>What she has followed, and need not be told again.</summary>
    private static readonly HashSet<string> Followed = [];
    private static readonly HashSet<string> ToldAtTap = [];

    private static IEnumerable<(CompetitionObject Competition, long TimeLeft)> Entries =>
        from competition in CompetitionObjectList.All
        from entry in competition.GetAllEntries()
        let status = competition.GetStatus(entry)
        where status != CompetitionCompletionStatus.None
        select (competition, status == CompetitionCompletionStatus.Completed ? 0 : competition.TimeLeft(entry));

    private static List<DynamicallyAssignedCompetitionReward> Offers =>
        (FileDatabase.GetEntry("DailyRewardSettings") as DailyRewardSettingsSaveData)?.currentlyAssignedCompetitionRewards ?? [];

    private static bool HasLanded => TravelController.InTransit && TravelController.TimeLeft <= 0;

    private static string Arrival => $"Arrived in: {TravelController.Destination?.Name}";

    private static IEnumerable<string> Told =>
        News().Select(each => each.Text).Append(Messages).Where(text => RowsOf(Notifications.Instance!).Any(row => row.Contains(text)));

    private static bool HasUnreadMessages => PlayerChat.Writers.Any();

    public static void Begin()
    {
        EventManager.OnActionableNotificationClicked.SubscribeForGood(_ => ToldAtTap.UnionWith(Told));

        // Also while she has no connection, when nothing is compared.
        EventManager.OnPopupOpenedStateChanged.SubscribeForGood((popup, _) => Followed.Add(popup is ManageFriendsPopup ? Requests : ""));
        Scenes.Loaded += _ =>
        {
            if (FileDatabase.Loaded && HasLanded)
            {
                Followed.Add(Arrival);
            }
        };
    }

    /// <summary>What has happened untold, and what is told and has not happened.</summary>
    public static IEnumerable<string> Differences()
    {
        if (Notifications.Instance is not { } centre)
        {
            yield break;
        }

        Followed.Add(BaseScene.Shows<ManageFriendsPopup>() ? Requests : "");
        Followed.Add(BaseScene.Shows<PlayerChatPopup>() ? Messages : "");
        var (news, rows) = (News().ToList(), RowsOf(centre).ToList());

        // The list may move under her finger, so what she has followed is told by the row that is gone.
        Followed.UnionWith(ToldAtTap.Where(text => !rows.Exists(row => row.Contains(text))));
        ToldAtTap.Clear();

        // Who has written is known only while the lists of friends and club mates are there, and they come and go with the connection.
        Followed.IntersectWith(news.Select(each => each.Text).Append(Messages));
        foreach (var ((text, isDue), count) in news.CountBy(each => each))
        {
            if (isDue && !Followed.Contains(text) && rows.Count(row => row.Contains(text)) < count)
            {
                yield return $"No notice tells of \"{text}\".";
            }
        }

        foreach (var row in rows.Where(row => !news.Exists(each => row.Contains(each.Text)) && !Passing.Any(row.Contains)))
        {
            yield return $"A notice tells what is not so: \"{row}\".";
        }
    }

    /// <summary>How the reminders of a game that has just been minimised differ from what will happen.</summary>
    public static string[] UntrueReminders()
    {
        if (!Glance.IsSettled() || !MultiplayerController.ServerTimeAvailable)
        {
            return [];
        }

        var coming = Entries.Where(_ => Settings.GetSettingState(Setting.CompetitionNotification))
            .Select(entry => (Text: $"{entry.Competition.Name} Competition has Ended!", entry.TimeLeft))
            .Append((Text: $"arrived in {TravelController.Destination?.Name}.", TimeLeft: TimeToArrival()))
            .Where(each => each.TimeLeft > ShortestReminder)
            .ToList();
        var reminders = LocalReminders.Scheduled
            .Where(each => each.Title != "Daily Bonus" && (each.FireTime - Clock.Now).TotalMilliseconds > ShortestReminder)
            .ToList();
        var isTrue = reminders.Count == coming.Count && coming.TrueForAll(each => reminders.Exists(reminder => Tells(reminder, each)));
        return isTrue
            ? []
            : [$"She is reminded of [{Join(reminders.Select(each => each.Title))}], not of [{Join(coming.Select(each => each.Text))}]."];

        static long TimeToArrival() =>
            TravelController.InTransit && Settings.GetSettingState(Setting.TravelNotification) ? TravelController.TimeLeft : 0;

        static string Join(IEnumerable<string> texts) => string.Join(" | ", texts);

        static bool Tells(Reminder reminder, (string Text, long TimeLeft) news) =>
            $"{reminder.Title} {reminder.Text}".Contains(news.Text)
            && Math.Abs((reminder.FireTime - Clock.Now).TotalMilliseconds - news.TimeLeft) < ShortestReminder;
    }

    private static IEnumerable<string> RowsOf(Notifications centre) =>
        centre.Holder.Node.FindAll<NotificationTracker>(includeInactive: true).Where(row => !row.Disabled).Select(TextOf);

    private static string TextOf(NotificationTracker row) =>
        string.Join(' ', row.Node.FindAll<Label>(includeInactive: true).Select(ScreenReader.TextOf));

    private static string NameOf(CompetitionObject competition) =>
        $"{CityObjectList.All.FindCityFromCompetition(competition)?.Name} - {competition.Name}";

    /// <summary>What a notice must name, by the player's records, and whether it must do so in this scene.</summary>
    private static IEnumerable<(string Text, bool IsDue)> News()
    {
        var isOnMap = SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        return
        [
            .. Entries.Select(entry => (NameOf(entry.Competition), true)),
            .. BuffTypeSettingsList.Instance.Where(buff => PlayerBuffsSystem.BuffActive(buff.BuffType)).Select(buff => (buff.Title, true)),
            .. from offer in Offers
               let competition = CompetitionObjectList.All.WithId(offer.competitionID)
               where competition?.TemporaryReward is not null && offer.absoluteEntryDay == MultiplayerController.GetCurrentAbsoluteLocalDay()
               select ($"Special offer - Win {competition.Name}", isOnMap && !offer.noticed),
            .. If(HasLanded, Arrival, !isOnMap),
            .. If(PlayerFriends.GetPendingFriendCount() > 0, Requests, true),
            .. If(HasUnreadMessages || !BackendClient.Current.IsReachable, Messages, HasUnreadMessages),
            .. If(CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().Any(), "pending challenge", isOnMap),
        ];

        static (string, bool)[] If(bool holds, string text, bool isDue) => holds ? [(text, isDue)] : [];
    }
}
