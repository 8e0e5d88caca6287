/*
 * Decides when a player is asked for a store review. OnFrame adds up play time and CountLoginDay
 * collects days, both in one saved record that CanShowRateGamePopup checks against the thresholds.
 * A win reaches OnCompetitionCompleted, which starts Evaluate; that coroutine waits for a quiet
 * moment on the map, shows the sheet and settles which day counts as the last request. The flag
 * beingEvaluated keeps a second evaluation from running beside the first.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Setup;

/// <summary>Asks for a store review after a win, on the map, once the player has played long enough to have an opinion.</summary>
public sealed class AppReviewPopupDecider(Func<int> countUnlockedCities) : MonoSingleton<AppReviewPopupDecider>
{
    private const float SecondsToPlay = 2160;
    private const int LoginDaysNeeded = 2;
    private const int DaysBetweenRequests = 14;
    /// <summary>
    /// The comparison is strict, so seven unlocked cities are the fewest that pass.
    /// </summary>
    private const int CitiesToExceed = 6;
    private const int StarsToEnjoy = 4;
    private const float SecondsBetweenWrites = 60;
    private const float SecondsToWaitForSheet = 300;

    private readonly SavedRecord<AppReviewPopupDeciderSaveData> record = new("AppReviewPopupDecider");
    private bool beingEvaluated;
    private bool enjoyedLastResult;
    /// <summary>
    /// Play time added since StorePlayTime last wrote the record; it is lost if the game ends
    /// before the next write.
    /// </summary>
    private float unsavedSeconds;

    /// <summary>
    /// The count is tested first because Max throws on an empty list. Days are compared by the
    /// latest login: after a request on day 100, a login on day 114 or later is needed.
    /// </summary>
    public bool CanShowRateGamePopup() =>
        record.Data is { absoluteLocalLoginDays.Count: >= LoginDaysNeeded, totalSecondsPlayed: >= SecondsToPlay } data
        && data.absoluteLocalLoginDays.Max() >= data.absoluteLastLocalLoginDayWhenPopupWasShown + DaysBetweenRequests
        && countUnlockedCities() > CitiesToExceed;

    public void LogCurrentDayAsPopupShownDay()
    {
        StoreDayAsked(MultiplayerController.GetCurrentAbsoluteLocalDay());
        EventManager.AfterAppReviewPopupShown();
    }

    /// <summary>A win starts an evaluation. One that ends without a sheet is the last of this session.</summary>
    public void OnCompetitionCompleted(CompetitionOutcome outcome, float stars)
    {
        var won = outcome == CompetitionOutcome.Win;
        enjoyedLastResult = won && stars >= StarsToEnjoy;
        if (won && !beingEvaluated)
        {
            beingEvaluated = true;
            Run(Evaluate());
        }
    }

    protected override void OnEnable()
    {
        FileDatabase.WhenLoaded(CountLoginDay);
        FileDatabase.OnBeforeSave += StorePlayTime;
    }

    protected override void OnDisable()
    {
        FileDatabase.OnDataLoaded -= CountLoginDay;
        FileDatabase.OnBeforeSave -= StorePlayTime;
    }

    /// <summary>
    /// Counting stops at SecondsToPlay, since more would not change the decision, and so the writes
    /// for play time come to an end too.
    /// </summary>
    protected override void OnFrame()
    {
        if (FileDatabase.Loaded && record.Data.totalSecondsPlayed < SecondsToPlay)
        {
            record.Data.totalSecondsPlayed += Clock.Delta;
            unsavedSeconds += Clock.Delta;
        }
    }

    private static bool IsOnMap() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME);

    private void StoreDayAsked(int day) => record.Change(data => data.absoluteLastLocalLoginDayWhenPopupWasShown = day);

    private void CountLoginDay()
    {
        var today = MultiplayerController.GetCurrentAbsoluteLocalDay();
        // A day is listed once however often the game starts, so the list's length is the number
        // of different days.
        if (!record.Data.absoluteLocalLoginDays.Contains(today))
        {
            record.Change(data => data.absoluteLocalLoginDays.Add(today));
        }
    }

    // Play time alone makes the save worth writing at most once a minute.
    private void StorePlayTime()
    {
        if (unsavedSeconds >= SecondsBetweenWrites)
        {
            unsavedSeconds = 0;
            record.Save();
        }
    }

    private IEnumerable<Wait> Evaluate()
    {
        while (true)
        {
            yield return Wait.Until(IsOnMap);
            yield return Wait.Seconds(0.5f);
            if (!CanShowRateGamePopup())
            {
                yield break;
            }

            yield return Wait.Seconds(1);
            // The last result may have changed since the evaluation began: a later loss or a win
            // with few stars clears enjoyedLastResult, and a later good win sets it.
            if (enjoyedLastResult && IsOnMap() && !Transition.IsBusy && BaseScene.Instance is { CurrentlyOpenedPopups: 0 })
            {
                break;
            }

            // Leaving the map must come before the next try, or the loop would check again at
            // once; this gives one try for each visit.
            yield return Wait.Until(() => !IsOnMap());
        }

        // A game that is closed over the sheet has been asked too.
        var lastAsked = record.Data.absoluteLastLocalLoginDayWhenPopupWasShown;
        StoreDayAsked(MultiplayerController.GetCurrentAbsoluteLocalDay());
        AppReviewPopup.Show();
        var deadline = Clock.GameTime + SecondsToWaitForSheet;
        yield return Wait.Until(() => AppReviewPopup.PopupShown || Clock.GameTime > deadline);
        if (AppReviewPopup.PopupShown)
        {
            LogCurrentDayAsPopupShownDay();
            beingEvaluated = false;
        }
        else
        {
            // The sheet did not appear in time, so the earlier day is put back and the 14 days are
            // not used up. Here beingEvaluated stays true.
            StoreDayAsked(lastAsked);
        }
    }
}
