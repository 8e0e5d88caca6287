/*
 * Exercises the list of clubs: searching, its two-minute lifetime, what a stranger is told about a
 * club, and visits to other clubs. Other players in the same world found the clubs that the tested
 * player then finds in her list. Several tests change the world while her list or visit is already
 * open, to see that the screen does not mix old and new.
 */
using Vorlique.Engine;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

public sealed class ClubListTests
{
    [Fact]
    public void TheJourneyLeadsIntoAHouseClub()
    {
        using var world = World.WithHousePlayers();
        using var script = File.OpenText(Path.Combine(AppContext.BaseDirectory, "journeys", "clubs.txt"));
        var output = new StringWriter();

        // The script's output is the assertion message, so a failure shows how far the journey
        // got.
        Assert.True(new PlayScript(new Cast(world), output).Run(script), output.ToString());
    }

    [Fact]
    public void ASearchListsTheNamesFromItsTextOnAndClearingItBringsAllBack()
    {
        using var player = Player.Start();
        Array.ForEach(["Denim", "Satin", "Velvet"], club => player.World.Join().Found(club));
        player.InClubs();

        // The search gives a starting point in the order of names and is no filter: from "Sa" on
        // come Satin and Velvet, while Denim lies before it.
        player.Write("Search by name", "Sa");
        player.Press(Key.Enter);
        player.DoesNotSee("Denim");
        Assert.True(player.CanSee("Satin") && player.CanSee("Velvet"));

        // Contains signs that are special in paths, and sorts behind all three names, so the list
        // must be empty and not fail.
        player.Write("Search by name", "z/.#");
        player.Press(Key.Enter);
        player.Sees("No clubs here");

        player.Tap("#Clear search");
        player.Sees("Denim");

        // Without Enter the search has not run, so Denim must still be there to tap.
        player.Write("Search by name", "Sa");
        player.Tap("Denim");
        player.Sees("Ask to join");

        player.Tap("#Back");
        player.GoOffline();
        // Searches while offline; the result must still arrive once the connection is back.
        player.Write("Search by name", "Sa");
        player.Press(Key.Enter);
        player.GoOnline();
        player.Wait(10);
        player.Sees("Satin");
        player.DoesNotSee("Denim");
    }

    [Fact]
    public void TheListIsKeptForTwoMinutesAndAClubThatIsGoneLeavesItWhenTapped()
    {
        using var player = Player.Start();
        var bea = player.World.Join().Found("Velvet").InClubs();
        player.World.Join().Found("Denim");
        player.InClubs();
        // Both changes come after the list was loaded, so it still offers Velvet and does not know
        // Satin.
        bea.FromClubMenu("Disband club", "#Disband");
        bea.Found("Satin");

        player.InClubs().Tap("Velvet");
        player.DoesNotSee("Velvet");
        Assert.False(player.CanSee("Satin"));

        // Once the two minutes have passed, opening the list loads it again.
        player.Skip(TimeSpan.FromMinutes(2));
        player.InClubs().Sees("Satin");
    }

    /// <summary>
    /// The founder counts too: 29 clubmates make 30 and fill the club. With 28 a place is left, but
    /// 30 applicants are too many and 29 are not.
    /// </summary>
    [Theory]
    [InlineData(29, 0, "This club is full")]
    [InlineData(28, 30, "Too many are waiting")]
    [InlineData(28, 29, "Ask to join")]
    public void AStrangerIsToldWhetherSheCanApply(int clubmates, int applicants, string shown)
    {
        using var player = Player.Start();
        player.World.Join().Found("Velvet").WithClubmates(clubmates).WithApplicants(applicants);
        player.InClubs().Tap("Velvet");
        player.Sees(shown);
        Assert.False(player.CanSee("Requests") || player.CanSee("Club chat"));
    }

    [Fact]
    public void AClubThatSheIsLookingAtDoesNotBecomeHersWhenAnotherAcceptsHer()
    {
        using var player = Player.Start().Called("Ana");
        var bea = player.World.Join().Found("Velvet");
        var cleo = player.World.Join().Found("Denim");
        // Leaves her looking at Denim while Velvet takes her in, so that the visited club and her
        // own differ.
        player.InClubs().Tap("Denim");
        player.Sees("Ask to join");

        player.JoinClubOf(bea);
        Assert.Equal("Velvet", player.Club);

        // The club she was looking at disappears and is founded anew; neither may replace her own
        // on the screen.
        cleo.InClubs().FromClubMenu("Disband club", "#Disband");
        player.Wait(1);
        player.Sees("Ana (You)");
        cleo.Found("Denim");

        player.FromClubMenu("Visit other clubs");
        player.Sees("Velvet (Yours)");
        player.Tap("Denim");
        player.Tap("Back to clubs");
        player.Tap("Visit my club");
        player.Sees("Ana (You)");
        Assert.Equal("Velvet", player.Club);
    }
}
