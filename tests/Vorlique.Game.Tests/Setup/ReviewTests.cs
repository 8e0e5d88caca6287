using Vorlique.Engine;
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
        player.Do(() => Decider(days: 2, seconds: 2160, daysSinceAsked: 14, cities: 7).OnCompetitionWon());
        player.Wait(5);
        Assert.False(player.CanSee(Question));

        EnterMap(player);
        player.Sees(Question);
        Assert.False(player.CanTap("Submit"));
        player.Tap("#Star5");
        player.Tap("Submit");
        player.Wait(1);

        player.Do(() => AppReviewPopupDecider.instance!.OnCompetitionWon());
        player.Wait(5);
        Assert.False(player.CanSee(Question));
        Assert.False(player.Get(() => AppReviewPopupDecider.instance!.CanShowRateGamePopup()));
    }

    private static void EnterMap(Player player) => player.Do(() => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME));

    private static AppReviewPopupDecider Decider(int days, float seconds, int daysSinceAsked, int cities)
    {
        var today = MultiplayerController.GetCurrentAbsoluteLocalDay();
        AppReviewPopupDecider.instance?.Remove();
        FileDatabase.AddOrUpdateEntry("AppReviewPopupDecider", new AppReviewPopupDeciderSaveData
        {
            absoluteLocalLoginDays = [.. Enumerable.Range(today - days + 1, days - 1)],
            totalSecondsPlayed = seconds,
            absoluteLastLocalLoginDayWhenPopupWasShown = today - daysSinceAsked,
        });
        return Stage.Keep(new Node()).Add(new AppReviewPopupDecider(() => cities));
    }
}
