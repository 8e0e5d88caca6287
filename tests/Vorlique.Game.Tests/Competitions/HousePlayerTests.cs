using System.Text.Json;
using Vorlique.Backend;
using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Tools;
using Xunit.Abstractions;
using static Vorlique.Game.Tests.Competition.Duels;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Tests.Competition;

public sealed class HousePlayerTests(ITestOutputHelper output)
{
    [Fact]
    public void EveryCompetitionHasVariedRivalsWhoAreFullyDressedAndMeetItsRequirements()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();

        Assert.All(ServerIds(player), id =>
        {
            var pool = world.PoolOf(id);
            var faulty = player.Get(() => pool.Where(ids => !IsReadyFor(id, ids)).Select(ids => string.Join(' ', ids)).ToList());
            var (skins, hair) = player.Get(() => (Kinds(pool, EthnicityBody), Kinds(pool, Haircut)));

            Assert.Empty(faulty);
            Assert.True(skins >= 3 && hair >= 6, $"{skins} skins and {hair} hairstyles");
        });

        // Cold Day is shown in Montreal's snow, and the tea on Parliament Hill among the tulips or in a ballroom.
        Assert.Equal([1101], world.PoolOf(102).Select(ids => ids[0]).Distinct());
        Assert.Equal([1102, 1115], world.PoolOf(108).Select(ids => ids[0]).Distinct().Order());
    }

    [Fact]
    public void TheTwoSidesOfADuelSeldomWearTheSameDress()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();
        var duels = ServerIds(player)
            .SelectMany(id => world.Backend.GetAsync(Node("A", id)).Result.Children.Values)
            .Select(duel => duel["usrs"].Children.Values.SelectMany(user => user["ids"].Children.Values))
            .Select(ids => ids.Select(id => (int)id.Integer!).ToArray())
            .ToList();

        var twins = player.Get(() => duels.Count(ids =>
            ids.Select(Catalogue.FindClothing).Where(item => item?.ExternalType == Dress).ToList() is [{ } one, { } other]
            && one.SpineSkinTemplateName == other.SpineSkinTemplateName));

        output.WriteLine($"{twins} of {duels.Count} duels");
        Assert.InRange(twins, 0, duels.Count / 25);
    }

    [Fact]
    public void CareShowsInTheStarsAndNoEntryGoesWithoutALike()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();

        var bare = Stars(player, "Bare minimum", (id, seed) => player.Get(() => new Shopper(Find(id), seed).BareMinimum()));
        var superb = Stars(player, "Styled like a house player", (id, seed) => world.PoolOf(id)[^(seed + 1)]);
        var undressed = Stars(player, "Nothing", (_, _) => [1100]);

        Assert.InRange(bare[1] + bare[2] + bare[3], 0.8, 1);
        Assert.InRange(superb[5], 0.5, 1);
        Assert.Equal(0, bare[0] + superb[0] + undressed[0]);
    }

    [Fact]
    public void TheJurySaysWhatCountedMostWithIt()
    {
        (int Competition, int[] Look, string Verdict)[] cases =
        [
            (101, [13021, 28345, 49402, 43020, 37360], "dress is simply stunning"),
            (101, [13223, 28345], "Rose Picnic Basket and the Lemon Sundress would win another star"),
            (101, [], "dress and the shoes are missing"),
            // Her crown goes with the dress.
            (101,
                [13020, 28004, 49401],
                "shoes are in a color that nothing else has.\nThe Lemon Espadrille Wedges would match the rest and win another star"),
            (103,
                [10240, 19144, 28041, 40180, 37000, 43040],
                "Black Browline Glasses and the Black Pumps would match the rest and win another star"),
            (103, [13340, 28004], "shoes could be black"),
            (104, [10343, 25241, 28122], "top is not cozy enough"),
            (105, [10482, 28080], "pants are missing"),
            (105, [10482, 19160], "shoes are missing"),
            (105, [10121, 19163, 28080], "shoes are too dark for daytime"),
            (105, [13021, 28345, 37243, 40020, 46001], "bag is too dressy for this"), // Nor does she keep to the dress code.
            (106, [13443, 28322], "dress is made for another celebration"),
            (105, [10343, 19160, 28265], "Cobalt Studded Chain Bag would match the rest and win another star"),
            (111, [10402, 19044, 16280, 28180], "top is made for warmer days"),
            (118, [13540, 28340, 49401], "Rust Feather Earrings would match the rest and win another star"),
            (119, [10005, 25102, 40080, 28101], "skirt is one pattern too many.\nThe shoes are too casual for this"),
            (119, [10060, 25200, 28000, 40000, 37000], "Cherry Bell-Sleeve Wrap Top would match the rest and win another star"),
            (102,
                [10063, 19063, 16102, 28001],
                "jacket is clashing with the rest.\nThe pants are not cozy enough.\n"
                    + "The White Snow Boots would be at home here and win another star"),
            (121, [31000, 28103, 46000], "shoes are not beachy enough"), // In a color that they love.
            (121, [31004, 28061, 46062, 37062, 43180, 40142], "Teal Bikini and Sarong would match the rest and win another star"),
            (121, [31083, 46123, 28401], "shoes and the glasses are too dressy for this"),
            (123, [10081, 22101, 28460], "shorts are one pattern too many"),
            (129, [10261, 25080, 28521], "shoes are made for colder days"),
            (131, [10063, 16302, 19040, 28000, 46100, 37041], "top is one pattern too many"), // The tweed jacket was asked for.
            (139, [13420, 28402, 37241, 49420, 40183], "dress is simply stunning"),
            (142, [10323, 19001, 28301], "shoes are in a color that nothing else has"),
            (143, [13701, 28265], "shoes are not classic enough"), // Running shoes, where judges love casual clothes.
            // No bag in their colors would.
            (152,
                [10141, 22121, 46140, 28120],
                "Cognac Saddle Bag would match the rest and win another star"),
            (144,
                [13201, 28020, 40100, 46020],
                "glasses are made for bright sunshine.\nThe dress could be purple.\n"
                    + "The Violet Knotted Pearl Rope, the Blush Satin Bow Clutch and the Rose Strappy Sandals would win another star"),
        ];
        using var world = World.WithHousePlayers();
        var player = world.Join();
        Assert.All(cases, each =>
        {
            player.StarsAgainst([], each.Look, each.Competition);
            var remark = DataJson.Parse(player.Stored(Node($"A/{Uid('z')}/remark", each.Competition))).Text;
            Assert.StartsWith($"Judges say: the {each.Verdict}.", player.Get(() => JuryRemark.Describe(Remark.Read(remark), Find(each.Competition), each.Look)));
        });
    }

    [Theory]
    [InlineData("Judges say: the Skinny Jeans are just right.\nTo win more hearts, add something blue.", 19001, 40000, 46040, 49000)]
    [InlineData(
        "Judges say: the Skinny Jeans are just right.\nTo win more hearts, add a bag and a necklace in the look's colors.", 19000, 40000)]
    [InlineData("Judges say: the Skinny Jeans are just right.", 19000, 40000, 46040, 49000)]
    [InlineData("To win more hearts, add something blue, and earrings in the look's colors.", 60060, 13121, 37000, 43040)]
    public void AScriptedResultNoticesWhatTheJudgesLove(string reason, params int[] look)
    {
        using var player = Player.Start();
        Assert.Equal(reason, player.Get(() => JuryRemark.Encourage(Find(105), look)));
    }

    [Fact]
    public void GarmentsThatCannotBeWornTogetherDoNotAddUp()
    {
        int[] everything = [19140, 28345, 49402, 22002, 13021, 25163, 16023, 37341, 10420, 34001, 46160, 43163, 40141];
        using var world = World.WithHousePlayers();
        var player = world.Join();

        var stars = Enumerable.Range(0, 10).Select(_ => player.StarsAgainst(everything, world.PoolOf(101)[0], 101)).ToList();

        output.WriteLine(string.Join(' ', stars));
        Assert.InRange(stars.Average(), 3.5, 5);
    }

    [Fact]
    public void AnEntryHasItsVotesWhenTheGameIsClosedStraightAfterEntering()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();
        var entry = Node($"A/{player.Uid}");

        player.EnterDirectly();
        player.Kill();

        Assert.NotEqual("0", player.Stored($"{entry}/usrs/1/lc"));
        Assert.Equal("2", player.Stored($"{entry}/sc"));
    }

    [Fact]
    public async Task EntriesThatAStopLeftUnseenGetTheirVotesOnceAndBeforeAnythingIsRead()
    {
        var folder = Directory.CreateTempSubdirectory("vorlique-house");
        var options = new BackendOptions { DataDirectory = folder.FullName };
        string[] entries = [Node($"A/{Uid('a')}"), Node($"A/{Uid('b')}"), Node($"A/{Uid('a')}", 148)];
        using (var stopped = new BackendHost(options))
        {
            await Task.WhenAll(entries.Select(entry => stopped.SetAsync(entry, JsonSerializer.Serialize(Duel("", entry[^24..])))));
        }

        List<DataValue[]> starts = [];
        while (starts.Count < 2)
        {
            using var backend = new BackendHost(options with { Actors = [new HousePlayers()] });
            starts.Add(await Task.WhenAll(entries.Select(backend.GetAsync)));
        }

        folder.Delete(recursive: true);
        Assert.All(starts[0], duel => Assert.True(duel["usrs"]["1"]["lc"].Integer > 0));
        Assert.Equal(starts[0], starts[1]);
    }

    [Fact]
    public void AKeenVoterNeverRunsDryOrSeesADuelTwiceAndTheListsStayShort()
    {
        const int batches = 60;
        using var world = World.WithHousePlayers();
        var player = world.Join();
        HashSet<string> seen = [];

        for (var batch = 0; batch < batches; batch++)
        {
            Assert.InRange(player.Await(Competitions.LoadCompetitionsEntriesToVoteOn), 10, 20);
            Assert.All(player.Get(VoteOnAllLoaded), duel => Assert.True(seen.Add(duel)));
            player.Wait(0.3);
            for (var step = 0; step < 40; step++)
            {
                world.Time.Advance(TimeSpan.FromSeconds(0.1));
            }
        }

        Assert.All(ServerIds(player), id =>
        {
            var lists = world.Backend.GetAsync(Node("A", id)[..^2]).Result;
            Assert.Equal(4, lists["A"].Children.Count);
            Assert.InRange(lists["S"].Children.Count, 11, 22);
            Assert.InRange(lists["I"].Children.Count, 8, 12);
        });
    }

    private static List<int> ServerIds(Player player) =>
        player.Get(() => CompetitionObjectList.All.Select(each => each.ServerID).ToList());

    /// <summary>Hand-picked items carry their tag only while their competition is the current one.</summary>
    private static CompetitionObject Find(int serverId) =>
        CompetitionObject.Current = CompetitionObjectList.All.Single(each => each.ServerID == serverId);

    private static int Kinds(List<int[]> looks, ClothingType type) =>
        looks.DistinctBy(ids => Outfit.Of(Loadout.FromIds(ids).Clothes)[type]).Count();

    private static bool IsReadyFor(int serverId, int[] ids)
    {
        var look = Loadout.FromIds(ids);
        var worn = Outfit.Of(look.Clothes);
        return look.ToIds().SequenceEqual(ids)
            && look.Clothes.TrueForAll(worn.IsClothingObjectCurrentlyEquipped)
            && Array.TrueForAll([Top, Pants, Shoes], slot => worn[slot] is not null)
            && RequirementsHelper.AllMet(Find(serverId).RequirementsHardHolders, look);
    }

    /// <summary>Gives the looks of each duel that it voted on.</summary>
    private static List<string> VoteOnAllLoaded()
    {
        List<string> duels = [];
        foreach (var competition in CompetitionObjectList.All)
        {
            var loaded = competition.LoadedVotingEntries;
            loaded.ForEach(duel => duel.usrs[0].AdditionalLikes = 1);
            duels.AddRange(loaded.Select(duel => string.Join(' ', duel.usrs.SelectMany(user => user.ids))));
            Competitions.SubmitVotedCompetitionEntries(competition, loaded);
            competition.LoadedVotingEntries = [];
        }

        return duels;
    }

    /// <summary>Enters every competition a few times against its pool, and gives the share of entries for each star count.</summary>
    private double[] Stars(Player player, string label, Func<int, int, int[]> dress)
    {
        var stars = ServerIds(player)
            .SelectMany(id => player.World.PoolOf(id).Take(4).Select((rival, round) => player.StarsAgainst(rival, dress(id, round), id)))
            .ToList();
        double[] shares = [.. Enumerable.Range(0, 6).Select(count => stars.Count(given => given == count) / (double)stars.Count)];
        output.WriteLine($"{label}, 0 to 5 stars: {string.Join(", ", shares.Select(share => $"{share:P0}"))}");
        return shares;
    }
}
