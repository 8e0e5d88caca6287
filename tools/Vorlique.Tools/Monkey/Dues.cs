using System.Globalization;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>
/// What the player has earned and not yet had, inside a game. It is noted in the device's preferences, because a restart settles nothing.
/// </summary>
internal static class Dues
{
    private const string DayOfBox = "monkey_day_of_box";
    private const string LatestDay = "monkey_latest_day";
    private const string DayOfRepair = "monkey_day_of_repair";
    private const string Envelope = "monkey_envelope";
    private const string Arrival = "monkey_arrival";
    private const string TopUp = "monkey_top_up";
    private const string Votes = "monkey_votes";

    public static int VotesCast => Preferences.GetInt(Votes);

    /// <summary>Her entries in a lifetime less those completed and those that stand. It falls only if one is not counted.</summary>
    public static int EntriesToSpare => Statistics.TotalEnteredCompetitionsDuringLifetime()
        - Statistics.TotalCompletedCompetitionsDuringLifetime()
        - CompetitionObjectList.All.Sum(each => each.GetAllEntries().Count(entry => entry.status != CompetitionCompletionStatus.None));

    public static bool HasRepairedToday
    {
        get
        {
            // A clock that is set back brings the same day again.
            Preferences.SetInt(DayOfRepair, Preferences.GetInt(DayOfRepair) <= Today ? Preferences.GetInt(DayOfRepair) : 0);
            return Preferences.GetInt(DayOfRepair) == Today;
        }
    }

    private static int Today => MultiplayerController.GetCurrentAbsoluteLocalDay();

    private static string CurrentArrival => TravelController.GetSaveData().arrivalTime.ToString(CultureInfo.InvariantCulture);

    private static bool IsDressingInOttawa => TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.SecondCityReached)
        && !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.SecondCompetitionEntered);

    public static void Begin()
    {
        EventManager.OnWatchedAd.SubscribeForGood(OnWatchedAd);
        EventManager.OnPopupOpenedStateChanged.SubscribeForGood(OnPopup);
        EventManager.OnCompetitionGuessedVoteCorrectly.SubscribeForGood(_ => Preferences.SetInt(Votes, VotesCast + 1));
        EventManager.OnFinishedVoting.SubscribeForGood(round =>
        {
            if (round.TotalVotes > 0 && round.VotedVotes == round.TotalVotes && TravelController.InTransit)
            {
                Preferences.SetString(Arrival, CurrentArrival);
            }
        });
    }

    /// <summary>An envelope was opened.</summary>
    public static void OnPrize() => Preferences.SetInt(Envelope, 0);

    public static IEnumerable<string> Differences()
    {
        var isAtHome = SceneNames.IsInHomeScene && BaseScene.Instance?.CurrentlyOpenedPopups == 0;
        if (isAtHome && Preferences.GetInt(Envelope) > 0)
        {
            yield return "She has watched an advertisement for one more envelope, and got none.";
        }

        // A day to which the clock was set back brings nothing new.
        Preferences.SetInt(LatestDay, Math.Max(Today, Preferences.GetInt(LatestDay)));
        var isNewDay = Preferences.GetInt(DayOfBox, Today) < Today && Today == Preferences.GetInt(LatestDay);
        if (isAtHome && isNewDay && DailyRewardSettings.Unlocked)
        {
            yield return "A new day has brought no daily box.";
        }

        if (SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME)
            && TravelController.InTransit && Preferences.GetString(Arrival) == CurrentArrival)
        {
            yield return "She has voted to the end, and her trip is as long as before.";
        }
    }

    /// <summary>A newcomer is given enough coins to dress for her second competition, once.</summary>
    public static IEnumerable<string> FaultsOfFirstPlay()
    {
        if (!FileDatabase.Loaded || Preferences.GetInt(TopUp) == 2)
        {
            yield break;
        }

        if (IsDressingInOttawa)
        {
            var isRich = CoinsSystem.Wallet.Balance > MultiplayerSettings.TutorialCoinsThreshold - 200;
            Preferences.SetInt(TopUp, isRich ? 2 : 1);

            // She may spend the coins and crash, which keeps what she has bought.
            Preferences.Flush();
        }
        else if (Preferences.GetInt(TopUp) == 1)
        {
            Preferences.SetInt(TopUp, 2);
            yield return "She has dressed for Ottawa without the coins that every newcomer is given.";
        }
    }

    private static void OnWatchedAd(WatchedAdEventArgs ad)
    {
        switch (ad)
        {
            case { Success: true, Location: "daily_bonus_repair" }:
                // Days may have passed since the popup opened, and those are missed.
                var streak = FileDatabase.GetEntry("DailyRewardSettings") as DailyRewardSettingsSaveData;
                Preferences.SetInt(DayOfRepair, streak?.absoluteLastLoginDay ?? 0);
                break;
            case { Success: true, Location: "lootbox_additional_reward" }:
                Preferences.SetInt(Envelope, 1);
                break;
        }
    }

    private static void OnPopup(Popup popup, bool opened)
    {
        if (opened && popup is DailyRewardSimplifiedPopup)
        {
            Preferences.SetInt(DayOfBox, Math.Max(Today, Preferences.GetInt(DayOfBox)));
        }
        else if (opened && popup is RewardsPopup && ScreenReader.Labels(popup.Node).Any(label => label.PlainText == "Additional Reward"))
        {
            var key = $"{TopUp} {CityObject.CurrentlyAt?.Name}";
            Preferences.SetInt(key, Preferences.GetInt(key) + 1);
            if (Preferences.GetInt(key) > 1)
            {
                Witness.Report("The reward for a newcomer is offered again.");
            }
        }
    }
}
