/*
 * Checks when the question about enjoying the game is put to a player. Decider replaces the
 * running AppReviewPopupDecider by one with a chosen history, and the tests then report results to
 * it and enter the map, where the question appears. A good result makes the question due, and
 * showing it already counts as having asked.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Setup;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Setup;

public sealed class ReviewTests
{
    private const string Question = "Enjoying Vorlique?";

    [Fact]
    public void OnlyASeasonedPlayerQualifies()
    {
        // The first case just meets every limit, and each of the others falls short in one value,
        // so a failure points to the limit that broke.
        using var player = Sandbox.Start();
        (int Days, float Seconds, int DaysSinceAsked, int Cities, bool Asked)[] cases =
        [
            (2, 2160, 14, 7, true),
            (1, 2160, 14, 7, false),
            (2, 2100, 14, 7, false),
            (2, 2160, 13, 7, false),
            (2, 2160, 14, 6, false),
        ];

        foreach (var (days, seconds, daysSinceAsked, cities, asked) in cases)
        {
            Assert.Equal(asked, player.Get(() => Decider(days, seconds, daysSinceAsked, cities).CanShowRateGamePopup()));
        }
    }

    [Fact]
    public void AWinAsksBackOnTheMapAndThenNotAgain()
    {
        using var player = Sandbox.Start();
        player.Do(() => Decider(days: 2, seconds: 2160, daysSinceAsked: 14, cities: 7).OnCompetitionCompleted(CompetitionOutcome.Win, stars: 4));
        player.Wait(5);
        // The win alone shows nothing; the question waits until the map is entered.
        Assert.False(player.CanSee(Question));

        EnterMap(player);
        player.Sees(Question);

        // To close the game now is an answer too.
        Assert.False(player.Get(() => AppReviewPopupDecider.instance!.CanShowRateGamePopup()));
        // Submitting needs a star first.
        Assert.False(player.CanTap("Submit"));
        player.Tap("#Star5");
        player.Tap("Submit");
        player.Wait(1);

        player.Do(() => AppReviewPopupDecider.instance!.OnCompetitionCompleted(CompetitionOutcome.Win, stars: 4));
        player.Wait(5);
        Assert.False(player.CanSee(Question));
        Assert.False(player.Get(() => AppReviewPopupDecider.instance!.CanShowRateGamePopup()));
    }

    [Fact]
    public void APoorResultPutsTheQuestionOffUntilAGoodOne()
    {
        using var player = Sandbox.Start();
        player.Do(() => Decider(days: 2, seconds: 2160, daysSinceAsked: 14, cities: 7));
        (CompetitionOutcome Outcome, float Stars, bool Asked)[] results =
        [
            (CompetitionOutcome.Win, 1, false),
            (CompetitionOutcome.Lose, 2, false),
            (CompetitionOutcome.Win, 4, true),
        ];

        // One decider goes through all three results, so the poor ones must neither ask nor use up
        // the question that the last one brings.
        foreach (var (outcome, stars, asked) in results)
        {
            // Leaves the map first, so that EnterMap is a real arrival in each round.
            player.GoTo(SceneNames.ROOM_SCENE_NAME);
            player.Do(() => AppReviewPopupDecider.instance!.OnCompetitionCompleted(outcome, stars));
            EnterMap(player);
            player.Wait(5);
            Assert.Equal(asked, player.CanSee(Question));
        }
    }

    private static void EnterMap(Player player) => player.Do(() => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME));

    private static AppReviewPopupDecider Decider(int days, float seconds, int daysSinceAsked, int cities)
    {
        var today = MultiplayerController.GetCurrentAbsoluteLocalDay();
        // The old decider goes before the new history is stored, and the new one is created last
        // so that it starts from that history.
        AppReviewPopupDecider.instance?.Remove();
        // Today is left out, as the decider adds it when it starts: 2 days store just yesterday,
        // and 1 day stores an empty list.
        FileDatabase.AddOrUpdateEntry("AppReviewPopupDecider", new AppReviewPopupDeciderSaveData
        {
            absoluteLocalLoginDays = [.. Enumerable.Range(today - days + 1, days - 1)],
            totalSecondsPlayed = seconds,
            absoluteLastLocalLoginDayWhenPopupWasShown = today - daysSinceAsked,
        });
        return Stage.Keep(new Node()).Add(new AppReviewPopupDecider(() => cities));
    }
}
