/*
 * Follows a club's weekly challenge from the choice of difficulty to the goal, including lost
 * connections, late answers and the change of week. A founder of the club "Velvet" is set up for
 * each test, and clubmates, stars and results are added through chained steps. Expectations are
 * mostly texts on the club screen, so the numbers in them follow from the steps before.
 */
using Vorlique.Game.Clubs;
using Vorlique.Tools;
using static Vorlique.Game.Clubs.Guild;

namespace Vorlique.Game.Tests;

public sealed class ChallengeTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test, so no club or progress is carried over.
    /// </summary>
    private readonly Player player = Player.Start().Found("Velvet");

    public void Dispose() => player.Dispose();

    /// <summary>
    /// The founder counts as a member, hence one clubmate fewer than members. Normal appears at 5
    /// and Hard at 15; the rows test both sides of each limit.
    /// </summary>
    [Theory]
    [InlineData(4, "Easy")]
    [InlineData(5, "Easy Normal")]
    [InlineData(14, "Easy Normal")]
    [InlineData(15, "Easy Normal Hard")]
    public void ALargerClubMayChooseAHarderChallenge(int members, string offered)
    {
        player.WithClubmates(members - 1).InClubs().Tap("Choose a challenge");

        Assert.Equal(offered.Split(' '), ((string[])["Easy", "Normal", "Hard"]).Where(title => player.CanTap("#" + title)));
    }

    [Fact]
    public void AChoiceThatDoesNotArriveIsUndone()
    {
        player.InClubs().Tap("Choose a challenge");
        // The connection goes before the tap, so the choice can never arrive and has to be taken
        // back on screen.
        player.GoOffline();
        player.Tap("#Easy");

        player.Sees("Failed to select challenge difficulty", seconds: 60);
        player.Sees("Choose a challenge");
        player.DoesNotSee("0 / 30");
    }

    [Fact]
    public void AChoiceStandsWhileTheNewsOfAnEarlierAnswerArrives()
    {
        // With a lag of 2 and only 1.5 between the two taps, the answer to the refusal is still on
        // its way when the challenge is chosen.
        player.WithApplicants(1).InClubs().SetLag(2);
        player.Tap("Requests");
        player.Tap("#Decline", thenWait: 1);
        player.Tap("Choose a challenge", thenWait: 0.5);
        player.Tap("#Easy", thenWait: 0);

        // Looks every tenth of a second for four seconds, because a button that came back only
        // briefly would escape a single check at the end.
        for (var tenths = 0; tenths < 40; tenths++)
        {
            player.Wait(0.1);
            Assert.False(player.CanSee("Choose a challenge"));
        }

        player.Sees("0 / 30");
        Assert.False(player.CanSee("Requests"));
    }

    /// <summary>
    /// The goal is 30: 12 stars leave 18, 17 more make 29 and leave 1, and the last one reaches it.
    /// </summary>
    [Fact]
    public void StarsWonBeforeTheChoiceStandAloneAndThenCount()
    {
        player.Collect(12).InClubs();
        Assert.Contains("12", player.Texts);

        player.Choose(ChallengeDifficulty.easy).Sees("12 / 30");
        player.Sees("The club needs 18 more stars this week");
        player.Sees("12/30");
        player.Sees("Each member's share is 30 stars a week.");
        player.Collect(17).InClubs().Sees("The club needs 1 more star this week");
        player.Collect(1).InClubs().Sees("Goal reached!");
    }

    [Fact]
    public void OnlyResultsFromTheWeeksCitiesMoveTheCityBarAndANewWeekKeepsTheOldOnesProgress()
    {
        // Fourteen clubmates and the founder make 15 members, just enough for Hard. One result
        // with 4 stars leaves 1496 of 1500 stars and 59 of 60 entries.
        player.WithClubmates(14).Choose(ChallengeDifficulty.hard).TakeResult(4);
        player.InClubs().Sees("Montreal");
        player.Sees("4 / 1500");
        player.Sees("1 / 60");
        player.Sees("The club needs 1496 more stars and 59 more entries this week");

        player.NextWeek().Choose(ChallengeDifficulty.hard).Sees("2/5 - ");
        player.Sees("Vancouver");
        // In the new week this result adds its 3 stars but no entry, since the week's city has
        // changed.
        player.TakeResult(3);
        player.InClubs().Sees("3 / 1500");
        player.Sees("0 / 60");
        Assert.Equal([4, 3], player.Get(() => GuildsLoader.playerGuild!.currentSeasonChallenges.ConvertAll(week => week.gotStars)));
    }

    [Fact]
    public void AMemberIsToldOnceOfEachChoiceAlsoAfterAWeekWithoutOne()
    {
        var member = player.World.Join().JoinClubOf(player).InClubs();
        member.Sees("Waiting for the moderator");
        // Lets a week pass without a choice, so that the news has to reach the member across the
        // gap.
        player.NextWeek().InClubs().Choose(ChallengeDifficulty.easy);

        member.Sees("Collect 30");
        member.Tap("Let's go!");
        // The restart shows that the news was remembered as seen: no popup may return.
        member.Restart();
        member.InClubs().Sees("0 / 60");
        Assert.Empty(member.Popups);
        Assert.Empty(player.Popups);
    }
}
