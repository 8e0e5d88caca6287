/*
 * Checks how a duel between friends is judged, first by asking FriendDuelVerdict directly and then
 * by playing whole duels on a backend. Judge builds a duel from two like counts and a start time
 * and gives the verdict as one side sees it, so that both sides can be compared over many starts.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Duels;
using Vorlique.Tools;
using Xunit.Abstractions;

namespace Vorlique.Game.Tests.Duelling;

public sealed class FairnessTests(ITestOutputHelper output)
{
    /// <summary>
    /// The shown likes are a share of 200: 25 of 48 gives 104. For 501 of 1001 the share is 100.1,
    /// yet 101 is expected, so the winner stays visibly ahead of the loser's 99.
    /// </summary>
    [Theory]
    [InlineData(25, 23, 104)]
    [InlineData(501, 500, 101)]
    [InlineData(9, 0, 200)]
    public void MoreLikesWinHoweverFewMore(int likes, int rivalLikes, int shown) => Assert.All(Enumerable.Range(0, 20), start =>
    {
        Assert.Equal((CompetitionOutcome.Win, shown), Judge(likes, rivalLikes, start, side: 0));
        Assert.Equal((CompetitionOutcome.Lose, 200 - shown), Judge(likes, rivalLikes, start, side: 1));
    });

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void ATieGoesToEitherSideAndNeverToBoth(int likes)
    {
        // With equal likes only the start time differs between the 100 duels, so it alone must
        // spread the wins.
        var tosses = Enumerable.Range(0, 100).Select(start => (Judge(likes, likes, start, 0), Judge(likes, likes, start, 1))).ToList();

        Assert.All(tosses, toss => Assert.NotEqual(toss.Item1.Outcome, toss.Item2.Outcome));
        Assert.InRange(tosses.Count(toss => toss.Item1.Outcome == CompetitionOutcome.Win), 35, 65);
    }

    [Fact]
    public void TheHousePlayersTakeNoSideAndDecideTheDuel()
    {
        // A staged look follows from the name, so these two dress alike.
        using var world = World.WithHousePlayers();
        var (challenger, friend) = (world.Join().Called("Amy"), world.Join().Called("Amy"));
        challenger.Befriend(friend);

        var duels = Enumerable.Range(0, 48).Select(_ =>
        {
            challenger.Challenge(friend);
            friend.AcceptChallenge();
            return world.Backend.GetAsync(challenger.DuelWith(friend)).Result;
        }).ToList();
        // The challenger is user 0. A lead of zero counts as neither won nor lost, so the two
        // counts may add up to less than 48.
        var leads = duels.ConvertAll(duel => duel["usrs"]["0"]["lc"].Integer - duel["usrs"]["1"]["lc"].Integer);
        var (won, lost) = (leads.Count(lead => lead > 0), leads.Count(lead => lead < 0));

        output.WriteLine($"The challenger won {won} and lost {lost} of {duels.Count}.");
        Assert.All([won, lost], count => Assert.InRange(count, 12, 33));
        Assert.All(duels, duel => Assert.True(duel["sc"].Integer > FriendDuelVerdict.ThresholdScoreCountToFakeFriendsTie));
    }

    private static (CompetitionOutcome Outcome, int Likes) Judge(int likes, int rivalLikes, int start, int side)
    {
        // Each step of start moves the duel by two minutes.
        var time = World.DefaultStart.AddMinutes(2 * start).ToUnixTimeMilliseconds();
        var duel = new CompetitionEntry("", [new("a", "Ana", [], likes), new("b", "Bea", [], rivalLikes)], showCount: 9, time);
        var result = FriendDuelVerdict.Of(duel, duel.usrs[side], shownTotal: 200);
        return (result.Outcome, result.ShownLikes);
    }
}
