/*
 * Reports competition entries and results to analytics. Both methods wait briefly before reading
 * the competition's counters, so the numbers sent are those after the wait, not those at the
 * moment of the event.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Ui;
using Vorlique.Services.Telemetry;
using static Vorlique.Game.Publisher.GameAnalytics;

namespace Vorlique.Game.Analytics;

public sealed partial class AnalyticsTracker
{
    /// <summary>Milliseconds to wait, so that the statistics have counted the same event.</summary>
    private const int StatisticsDelay = 100;

    private static async Task ReportResult(CompetitionCompletedEventArgs result)
    {
        await Clock.Delay(StatisticsDelay);
        var competition = result.CompetitionObject;
        var (name, entered, won) = (competition.Name, competition.TimesEntered, competition.TimesWon);
        // The competition's name is part of each key, which keeps the figures of different
        // competitions apart within one event.
        Send(
            "competition_completed",
            ($"Outcome_{name}", result.Outcome),
            ($"Likes_Received_{name}", result.LikesGathered),
            ($"Winrate_{name}", entered >= 1 ? (float)won / entered : 1f),
            ($"star_score_{name}", result.StarsReceived));
        // Sent for the first win only, with the number of entries it took: a win on the third try
        // sends 3.
        if (result.Outcome == CompetitionOutcome.Win && won == 1)
        {
            Send("first_competition_win_after", (name, entered));
        }
    }

    private async Task ReportEntry(CompetitionObject competition)
    {
        await Clock.Delay(StatisticsDelay);
        Send("competition_entered", (competition.Name, competition.TimesEntered));
        if (!TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.ThirdCompetitionWon))
        {
            if (competition is { Name: "Cold Day", TimesEntered: 0 })
            {
                EngineAnalytics.CustomEvent("ColdDayEntered");
            }

            RegisterSentEventForCounter();
        }

        // Raised after the wait and the sending, so it lags behind the entry itself.
        competitionsEntered++;
    }
}
