/*
 * Tests how the game reads and writes competition data in the backend's store: drawing opponents,
 * loading duels to vote on, sending votes and looking up the player's own entry. A test seeds
 * nodes with StoreValue, calls Competitions through the player, then compares what the game has
 * loaded or what the store holds. Loaded users and duels are kept on Brunch, so votes can be sent
 * only after a load. xUnit creates the class anew for each case, which gives each its own player,
 * disposed afterwards.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Competition;

public sealed class StoreTests : IDisposable
{
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Fact]
    public void OpponentsAreDrawnInRotationAndNeverThePlayerHerself()
    {
        // The player's own node gets the lowest number, 0, so a draw that only went by the number
        // would pick her first.
        foreach (var (uid, place) in new[] { (player.Uid, 0), (Uid('a'), 1), (Uid('b'), 7) })
        {
            player.StoreValue(Node($"I/{uid}"), new { name = "Rival", ids = new[] { 1100 }, sc = place, ts = 1 });
        }

        Assert.Equal(Uid('a'), DrawOpponent());
        // The drawn node goes from 1 to 8, one past the 7 of the other, which puts it at the back
        // of the rotation.
        Assert.Equal("8", player.Stored(Node($"I/{Uid('a')}/sc")));
        // As long as LoadedUsers is filled, a second draw yields the same opponent. Only after it
        // is emptied does the turn pass to the next.
        Assert.Equal(Uid('a'), DrawOpponent());

        player.Do(() => Brunch.LoadedUsers = []);
        Assert.Equal(Uid('b'), DrawOpponent());
    }

    [Fact]
    public void MembersWithoutALookDoNotBlockThePool()
    {
        // The two nodes without ids have a lower number than the one with a look and so come up
        // before it. The draw after LoadedUsers is emptied must nevertheless reach the third.
        player.StoreValue(Node($"I/{Uid('a')}"), new { name = "Blank", sc = 0, ts = 1 });
        player.StoreValue(Node($"I/{Uid('b')}"), new { name = "Blank", sc = 0, ts = 1 });
        player.StoreValue(Node($"I/{Uid('c')}"), new { name = "Rival", ids = new[] { 1100 }, sc = 1, ts = 1 });

        Assert.Equal("", DrawOpponent());
        player.Do(() => Brunch.LoadedUsers = []);
        Assert.Equal(Uid('c'), DrawOpponent());
    }

    [Fact]
    public void AnEmptyPoolGivesAGeneratedOpponentWhoseClothesNeverClash()
    {
        Assert.Equal("", DrawOpponent());
        player.Do(() =>
        {
            // Many looks are generated because a clash in a rare combination could slip through a
            // single one.
            for (var look = 0; look < 200; look++)
            {
                var ids = GeneratedOpponents.GetFakeGeneratedUserData().ids;
                var clothes = Loadout.FromIds(ids).Clothes;
                // The first id of a look is its background; the clothes are taken from the whole
                // list by FromIds.
                Assert.NotNull(Catalogue.FindBackground(ids[0]));
                // An item matches its own type, so exactly one match means that nothing else in
                // the look takes its place.
                Assert.All(clothes, item => Assert.Single(clothes, other => other.IsOfInternalType(item.ExternalType)));
                Assert.DoesNotContain(clothes, item => item.ExternalType == ClothingType.Glasses);
            }
        });
    }

    /// <summary>
    /// Seven nodes are stored. A read of 20 covers them at once, while a read of 3 can be filled by
    /// unusable ones alone, and the loader still has to get to the sound duel.
    /// </summary>
    [Theory]
    [InlineData(20)]
    [InlineData(3)]
    public void VotersGetNeitherBrokenDuelsNorTheirOwnHoweverManyComeFirst(int read)
    {
        var me = player.Uid;
        player.Do(() => MultiplayerSettings.CompetitionEntriesToLoadPerCompetition = read);
        player.StoreValue(Node("A/sound"), Duel(Uid('a'), Uid('b')));
        // Each of the following nodes breaks one rule: no entrants, the same entrant twice, three
        // entrants, ids that are no list, the voter as an entrant, and lastly a proper pair filed
        // under the voter's own uid.
        player.StoreValue(Node("A/fragment"), new { sc = 3 });
        player.StoreValue(Node("A/mirror"), Duel(Uid('a'), Uid('a')));
        player.StoreValue(Node("A/crowd"), new { usrs = "abc".Select(letter => Competitor(Uid(letter))), sc = 0, ts = 1 });
        player.StoreValue(Node("A/garbled"), new { usrs = new[] { Competitor("x"), new { UID = "y", ids = "none" } }, sc = 0, ts = 1 });
        player.StoreValue(Node("A/against-me"), Duel(me, Uid('a')));
        player.StoreValue(Node($"A/{me}"), Duel(Uid('a'), Uid('b')));

        Assert.Equal(1, player.Await(Competitions.LoadCompetitionsEntriesToVoteOn));
        Assert.Equal("sound", player.Get(() => Brunch.LoadedVotingEntries[0].uid));
        // The loading flag must be down again although most of what was read had to be rejected.
        Assert.False(player.Get(() => MultiplayerController.LoadingContent));
    }

    /// <summary>
    /// Four running duels leave 10 - 4 = 6 places for ended ones, if those may be downloaded. Ten
    /// limits only the topping up: twelve running duels are all kept.
    /// </summary>
    [Theory]
    [InlineData(12, true, 12, 0)]
    [InlineData(4, true, 4, 6)]
    [InlineData(4, false, 4, 0)]
    public void EndedDuelsOnlyTopABatchUpToTen(int running, bool storedAllowed, int expectedRunning, int expectedEnded)
    {
        player.Do(() =>
        {
            MultiplayerSettings.CompetitionEntriesToLoadPerCompetition = 12;
            MultiplayerSettings.DownloadStoredCompetitions = storedAllowed;
        });
        // Every key is stored under S, and the first ones under A as well. A duel found in both
        // lists must be loaded once only, which the check for distinct uids at the end makes sure
        // of.
        foreach (var (index, key) in "abcdefghijkl".Index())
        {
            player.StoreValue(Node($"S/{key}"), Duel(Uid('y'), Uid('z'), shows: index));
            if (index < running)
            {
                player.StoreValue(Node($"A/{key}"), Duel(Uid('y'), Uid('z')));
            }
        }

        Assert.Equal(expectedRunning + expectedEnded, player.Await(Competitions.LoadCompetitionsEntriesToVoteOn));
        Assert.Equal(expectedEnded, player.Get(() => Brunch.LoadedVotingEntries.Count(entry => entry.IsAStoredCompetition)));
        Assert.Distinct(player.Get(() => Brunch.LoadedVotingEntries.Select(entry => entry.uid).ToArray()));
    }

    /// <summary>
    /// A duel under A takes the 2 likes while it runs, and after its end only if the setting allows
    /// late votes. One under S takes none even with that setting on. The last leaf goes to 1 in all
    /// four cases.
    /// </summary>
    [Theory]
    [InlineData("A", false, false, "2")]
    [InlineData("A", true, true, "2")]
    [InlineData("A", true, false, "0")]
    [InlineData("S", false, true, "0")]
    public void EveryVoteIsAShowButOnlyRunningDuelsTakeLikes(string list, bool ended, bool lateLikesAllowed, string likes)
    {
        player.Do(() => MultiplayerSettings.SendVotesForEndedCompetitions = lateLikesAllowed);
        // A time of 1 lies so far back that the duel has long ended, while the current server time
        // makes it one that has just begun.
        var entered = ended ? 1 : player.Get(() => MultiplayerController.ServerTime);
        player.StoreValue(Node($"{list}/duel"), Duel(Uid('a'), Uid('b'), time: entered));
        player.Await(Competitions.LoadCompetitionsEntriesToVoteOn);

        VoteForTheEntrants();

        string[] leaves = ["usrs/0/lc", "usrs/1/lc", "sc"];
        Assert.Equal(["0", likes, "1"], leaves.Select(leaf => player.Stored(Node($"{list}/duel/{leaf}"))));
    }

    [Fact]
    public void AVoteOnADuelThatHasMovedWritesNothingAndSparesTheRest()
    {
        player.StoreValue(Node("A/gone"), Duel(Uid('a'), Uid('b')));
        player.StoreValue(Node("A/stays"), Duel(Uid('c'), Uid('d'), shows: 1));
        player.Await(Competitions.LoadCompetitionsEntriesToVoteOn);
        // The duel is emptied after it was loaded, so the game still holds a copy and votes on it.
        // Sending that vote must not bring the node back, nor keep the vote on the other duel from
        // being written.
        player.StoreValue(Node("A/gone"), new { });

        VoteForTheEntrants();

        Assert.Equal("null", player.Stored(Node("A/gone")));
        Assert.Equal("2", player.Stored(Node("A/stays/usrs/1/lc")));
    }

    [Fact]
    public void OnePlayersVotesAreTheLikesThatAnotherFindsInHerEndedDuel()
    {
        var entrant = player.World.Join();
        var uid = entrant.Uid;
        entrant.EnterDirectly();
        player.Await(Competitions.LoadCompetitionsEntriesToVoteOn);
        VoteForTheEntrants();
        // The entrant's own entry is put past its end first, then the clock that both games share
        // is moved on, so that her check finds a finished duel.
        entrant.Do(() => Brunch.SkipCompetitionTime(Brunch.LocalEntry!));
        player.Skip(TimeSpan.FromHours(1));
        player.Wait(1);

        Assert.Equal(OwnEntryCheck.Found, Check(entrant));
        Assert.Equal(2, entrant.Get(() => Brunch.LocalEntry!.loadedCompetitionEntry.usrs[1].lc));
        // The duel moves from A to S only after the check has found it, hence the further wait
        // before the store is read.
        player.Wait(1);
        Assert.Equal("null", player.Stored(Node($"A/{uid}")));
        Assert.Equal("2", player.Stored(Node($"S/{uid}/usrs/1/lc")));

        // As after a crash between the move and the next save.
        entrant.Do(() => Brunch.LocalEntry!.loadedCompetitionEntry = new());
        // Her node under A is gone by now, so this check can only succeed by finding the duel
        // under S.
        Assert.Equal(OwnEntryCheck.Found, Check(entrant));
    }

    [Fact]
    public void ThePreviousDuelNeverStandsInForALostOne()
    {
        var me = player.Uid;
        // The older duel has the same uid and also lists her, so only its earlier time tells it
        // from the new entry. With the new one removed from A, the answer must be Missing and not
        // the older result.
        player.StoreValue(Node($"S/{me}"), Duel(Uid('a'), me, time: player.Get(() => MultiplayerController.ServerTime) - 1));
        player.EnterDirectly();
        player.Do(() => Brunch.SkipCompetitionTime(Brunch.LocalEntry!));
        player.StoreValue(Node($"A/{me}"), new { });

        Assert.Equal(OwnEntryCheck.Missing, Check(player));
    }

    [Fact]
    public void AnOutdatedBuildReadsNothingButStillWrites()
    {
        player.StoreValue(Node("A/duel"), Duel(Uid('a'), Uid('b')));
        // A settings number one above the build's own marks this build as outdated. Entering still
        // writes her node, but the three reads that follow must come back with nothing, even
        // though a duel is there to be voted on.
        player.Do(() => MultiplayerSettings.SettingsDescriptionID = MultiplayerSettings.BuildSettingsDescriptionID + 1);
        player.EnterDirectly();

        Assert.Equal("0", player.Stored(Node($"A/{player.Uid}/sc")));
        Assert.Equal(OwnEntryCheck.BuildOutdated, Check(player));
        Assert.Equal(0, player.Await(Competitions.LoadCompetitionsEntriesToVoteOn));
        Assert.False(player.Await(() => Competitions.LoadRandomOpponentsFromServer(Brunch)));
    }

    private static OwnEntryCheck Check(Player player) =>
        player.Await(() => Competitions.CheckLocalUserCompetitionEntry(Brunch.LocalEntry!, Brunch));

    /// <summary>
    /// Loads opponents, insists that the load succeeded and returns the uid of the first.
    /// LoadedUsers is left as it is, so a test that wants the next opponent has to empty it before
    /// calling again.
    /// </summary>
    private string DrawOpponent()
    {
        Assert.True(player.Await(() => Competitions.LoadRandomOpponentsFromServer(Brunch)));
        return player.Get(() => Brunch.LoadedUsers[0].UID);
    }

    /// <summary>
    /// Gives 2 likes to the second entrant of every loaded duel and submits them all. Since the
    /// pairs are reversed before sending, the likes reach usrs/1 in the store only if they are
    /// matched by entrant and not by position. The wait lets the writes arrive.
    /// </summary>
    private void VoteForTheEntrants()
    {
        player.Do(() =>
        {
            foreach (var entry in Brunch.LoadedVotingEntries)
            {
                entry.usrs[1].AdditionalLikes = 2;

                // The voting scene shows the two in any order.
                entry.usrs.Reverse();
            }

            Competitions.SubmitVotedCompetitionEntries(Brunch, Brunch.LoadedVotingEntries);
        });
        player.Wait(1);
    }
}
