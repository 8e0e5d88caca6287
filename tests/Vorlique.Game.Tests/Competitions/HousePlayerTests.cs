/*
 * Plays fashion competitions on a simulated world whose entrants, duels and votes come from
 * HousePlayers, and checks the looks, the star scores, the jury's words and the voting lists. A
 * test usually starts a world, joins a player and reads game state inside player.Get or player.Do,
 * while duels are read from the backend by their node path. Looks travel as arrays of item ids;
 * With, IsReadyFor and Kinds turn them into outfits and back. RemarksOn judges a look first and
 * then reads the remark stored for it, which JuryRemark.Explain puts into words. Find also makes
 * its competition the current one, so a lookup changes shared state.
 */
using System.Text.Json;
using Vorlique.Backend;
using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Tools;
using Xunit.Abstractions;
using static Vorlique.Game.Tests.Competition.Duels;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Tests.Competition;

public sealed class HousePlayerTests(ITestOutputHelper output)
{
    /// <summary>
    /// Looks at the whole pool of each competition rather than at a sample, so a single look that
    /// fails its requirements fails the test.
    /// </summary>
    [Fact]
    public void EveryCompetitionHasVariedRivalsWhoAreFullyDressedAndMeetItsRequirements()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();

        Assert.All(ServerIds(player), id =>
        {
            var pool = world.PoolOf(id);
            // Faulty looks are kept as strings of ids, so the failing assertion prints the very
            // looks to examine.
            var faulty = player.Get(() => pool.Where(ids => !IsReadyFor(id, ids)).Select(ids => string.Join(' ', ids)).ToList());
            var (skins, hair) = player.Get(() => (Kinds(pool, EthnicityBody), Kinds(pool, Haircut)));

            Assert.Empty(faulty);
            // Both minimums count distinct values over the whole pool, so they ask for variety
            // between rivals and not within one look.
            Assert.True(skins >= 3 && hair >= 6, $"{skins} skins and {hair} hairstyles");
        });

        // Cold Day is shown in Montreal's snow, and the tea on Parliament Hill among the tulips or in a ballroom.
        Assert.Equal([1101], world.PoolOf(102).Select(ids => ids[0]).Distinct());
        // The first id of a look is its background. Distinct keeps the order in which the pool
        // gives them, so Order is needed before comparing with the ascending list, and both
        // backgrounds have to occur.
        Assert.Equal([1102, 1115], world.PoolOf(108).Select(ids => ids[0]).Distinct().Order());
    }

    [Fact]
    public void TheTwoSidesOfADuelSeldomWearTheSameDress()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();
        // Flattens each stored duel into one array with the ids of both sides. Which side wore
        // what is lost, which the count of dresses below doesn't need.
        var duels = ServerIds(player)
            .SelectMany(id => world.Backend.GetAsync(Node("A", id)).Result.Children.Values)
            .Select(duel => duel["usrs"].Children.Values.SelectMany(user => user["ids"].Children.Values))
            .Select(ids => ids.Select(id => (int)id.Integer!).ToArray())
            .ToList();

        // A duel counts only if exactly two dresses are found in it and they share a skin
        // template, so two different ids of one template are twins as well. Duels with one dress
        // or none still count in the total.
        var twins = player.Get(() => duels.Count(ids =>
            ids.Select(Catalogue.FindClothing).Where(item => item?.ExternalType == Dress).ToList() is [{ } one, { } other]
            && one.SpineSkinTemplateName == other.SpineSkinTemplateName));

        output.WriteLine($"{twins} of {duels.Count} duels");
        // The division is between integers and so rounds down: 120 duels allow 4 pairs of twins,
        // and fewer than 25 allow none.
        Assert.InRange(twins, 0, duels.Count / 25);
    }

    /// <summary>
    /// Compares three levels of care under the same conditions, by the share of entries that reach
    /// each star count.
    /// </summary>
    [Fact]
    public void CareShowsInTheStarsAndNoEntryGoesWithoutALike()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();

        var bare = Stars(player, "Bare minimum", (id, seed) => player.Get(() => new Shopper(Find(id), seed).BareMinimum()));
        // Counts from the end of the pool, so rounds 0 to 3 take the last four looks, while Stars
        // takes the rivals from the front. In a pool of eight or more, no look meets itself.
        var superb = Stars(player, "Styled like a house player", (id, seed) => world.PoolOf(id)[^(seed + 1)]);
        var undressed = Stars(player, "Nothing", (_, _) => [1100]);

        // Index n holds the share of entries with n stars, so at least 80% of the bare looks must
        // get one to three.
        Assert.InRange(bare[1] + bare[2] + bare[3], 0.8, 1);
        Assert.InRange(superb[5], 0.5, 1);
        // Shares can't be negative, so a sum of zero proves that each of the three is zero. The
        // comparison can be exact because zero divided by a count stays exactly zero.
        Assert.Equal(0, bare[0] + superb[0] + undressed[0]);
    }

    /// <summary>
    /// Each case pins the opening of the jury's text for one look. Names that follow "your" or
    /// "the" depend on what a fresh player owns, so a change to her first wardrobe changes these
    /// texts too.
    /// </summary>
    [Fact]
    public void TheJurySaysWhatCostALookMost()
    {
        (int Competition, int[] Look, string Verdict)[] cases =
        [
            (101, [13021, 28081, 49402, 43020, 37360], "Sundress is a dream"),
            (122, [13200, 40200, 28420, 37423, 49180], "Sequin Dress is a dream"), // With a season's hat, which has no colorways.
            (101, [], "dress and the shoes are missing"),
            (115, [13042, 43060, 28364], "Flower Flip-Flops are made for the beach"),
            (129, [10261, 25080, 28521], "Shearling Boots are made for colder days"),
            (126, [13241, 16060, 28345, 43020], "Trench Coat is made for colder days"), // The theme has spring too, but its card names summer.
            (150, [10260, 19020, 28364], "Flower Flip-Flops are made for warmer days"),
            (102, [10020, 19240, 16080, 28225], "look could use three more accessories"), // The jacket keeps her warm in a tank top.
            (144, [13201, 28020, 40100, 46020], "Aviators are only for bright sunshine, unlike the Aqua Neon Shades"),
            (106, [13443, 28322], "Lehenga is made for Indian celebrations, unlike the Blush Blossom Tea Dress"),
            (101, [13021, 28345, 37381, 49540, 40163, 43123, 34001], "Embroidered Slippers, the Suede Fringe Bag and the Feather Earrings are neither romantic, cute nor classic, unlike your Sneakers and your Saddle Bag"),
            (101, [13022, 28081, 37360, 43020, 40120], "Gingham Sundress should be pink, yellow or white for this theme, like the White Sundress"),
            (113, [10260, 19143, 16160, 28004], "Breton Top is one pattern too many with the Tailored Vest, unlike your White Ringer Tee"),
            (117, [10082, 25222, 28081], "look could use three more accessories.\nThe Puff Blouse is one pattern too many with the Ruffle Mini Skirt, unlike your Rose Ribbed Tank"),
            (101, [13020, 28004, 49401], "Cobalt Pumps clash in color with the Lemon Sundress"),
            (118, [13364, 28080, 49061], "Baseball Cap is neither boho, romantic nor classic, unlike the Marigold Garland"), // It is the orange piece.
            (134, [10401, 25081, 28023], "Strappy Sandals are too dressy for the Crochet Top"),
            (121, [31001, 46160, 49020], "look could use one more accessory.\nFor the next star, it's enough to wear your Hoop Earrings"),
            (123, [22042, 10063, 28100, 37100], "Button Shirt is made for colder days, unlike the Gingham Crop Top.\nThe look could use two more accessories, such as your Sun Hat and your Hoop Earrings"),
            (110, [10020, 22041, 28100], "look could use three more accessories, such as your Baseball Cap, the Black Sport Sling Bag and the White Headphones"),
        ];
        using var world = World.WithHousePlayers();
        var player = world.Join();
        // Assert.All goes on after a failing case and reports the failures together, which helps
        // when a change to the jury shifts several verdicts at once.
        Assert.All(cases, each =>
        {
            var remarks = RemarksOn(player, each.Look, each.Competition, out _);
            var text = player.Get(() => JuryRemark.Explain(Remark.Read(remarks), Find(each.Competition), each.Look, prize: 0).Text);
            // The full stop belongs to the check: a case that ends in "three more accessories"
            // fails if the jury goes on with "such as". Later sentences may follow freely, as only
            // the start is compared.
            Assert.True(text!.StartsWith($"Judges say: the {each.Verdict}.", StringComparison.Ordinal), text);
        });
    }

    /// <summary>
    /// Tries looks that nobody picked by hand. The advice is not just read but followed: the look
    /// is changed as told and judged again.
    /// </summary>
    [Fact]
    public void TheJuryHasWordsForAnyLookBlamesNothingThatItLovesAndAdvisesWhatWinsTheNextStar()
    {
        // What it loves can still have the wrong company.
        string[] ofAnyPiece = ["Perfect", "Clashing", "Busy"];
        using var world = World.WithHousePlayers();
        var player = world.Join();
        // The fixed seed makes the same garments come up in each run, so a failure can be
        // repeated.
        var random = new Random(1);
        var advised = 0;
        // The number from 0 to 4 serves twice, as the place of the rival in the pool and as the
        // count of random garments put on her. Looks thus range from untouched to badly disturbed.
        foreach (var (id, changes) in ServerIds(player).SelectMany(id => Enumerable.Range(0, 5).Select(changes => (id, changes))))
        {
            var rival = world.PoolOf(id)[changes];
            // GetItems may draw a garment twice, and garments may not go together; With settles
            // both by passing them through an outfit.
            var look = player.Get(() => With(rival, random.GetItems([.. Catalogue.Clothes.Where(item => item.Taste is not null)], changes)));
            var remarks = RemarksOn(player, look, id, out var stars);
            var (words, blamesWhatItLoves, better) = player.Get(() =>
            {
                var competition = Find(id);
                var told = Remark.Read(remarks);
                // Collects the types of the worn pieces that the judges love, as text, because a
                // remark names what it is about by type.
                var blamed = look.Select(Catalogue.FindClothing).Where(item => item?.HasFilter(Filter.ExclusiveJudgesLove) == true)
                    .Select(item => $"{item!.ExternalType}");
                var (text, pictured) = JuryRemark.Explain(told, competition, look, prize: 1000);
                // The advice is what follows " star, " in the text. If it is missing, or tells her
                // to take something off, better stays null, since With can only add. Otherwise the
                // pictured pieces that the advice names are put on.
                return (
                    text,
                    told.Any(remark => !ofAnyPiece.Contains(remark.Fault) && blamed.Contains(remark.About[0])),
                    text?.Split(" star, ") is [_, var step] && !step.Contains("take off")
                        ? With(look, [.. pictured.Where(item => step.Contains(item.DesignName) || step.Contains(item.Name))]) : null);
            });

            // Allows one to four sentences, each on its own line and ending in a small letter and
            // a full stop, so a gap left by a missing name at the end shows up.
            Assert.Matches("^Judges say: the .*[a-z]\\.(\n.*[a-z]\\.){0,3}$", words);
            Assert.False(blamesWhatItLoves, $"{id}: {words}");
            // Whatever is recommended as better must not already be in the look.
            Assert.Empty(Remark.Read(remarks).SelectMany(remark => remark.Better).Intersect(look));
            if (better is not null)
            {
                advised++;
                var next = Remark.Read(RemarksOn(player, better, id, out var starsThen));
                // The look came out of With too, so both have the same background and the
                // difference holds just the added garments.
                var advice = player.Get(() => better.Except(look).Select(Catalogue.FindClothing).Select(item => $"{item!.ExternalType}").ToList());
                Assert.True(starsThen > stars, $"{id}: {words}");
                // Unless the new look has all five stars, the next remarks may not be about the
                // types just advised, or the jury would contradict itself.
                Assert.False(starsThen < 5 && next.Any(remark => remark.About.Intersect(advice).Any()), $"{id}: {words}");
            }
        }

        // Guards against a silent pass: with too few followed advices, the checks inside the
        // branch would prove little.
        Assert.InRange(advised, 60, 200);
    }

    /// <summary>
    /// The same look is judged twice, first against an empty rival and then against a friend who
    /// wears one thing more.
    /// </summary>
    [Fact]
    public void AgainstAFriendALookWithAllStarsStillHearsWhatItLacks()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();
        int[] look = [13461, 28001, 40082, 43063];
        Assert.Equal(["Perfect"], Faults(RemarksOn(player, look, 138, out _)));

        var duel = Node($"A/{Uid('y')}{Uid('z')}", 138);
        // Writes the duel straight into the store with no likes on either side. The two looks
        // differ by the single id 37100, so the remark can rest on nothing else.
        player.StoreValue(duel, new { usrs = new[] { look, [.. look, 37100] }.Select(ids => new { ids, lc = 0 }), sc = 0, ts = 1 });
        Assert.Equal(["Plain"], Faults(DataJson.Parse(player.Stored($"{duel}/opponentRemark")).Text));

        static IEnumerable<string> Faults(string? remarks) => Remark.Read(remarks).Select(remark => remark.Fault);
    }

    /// <summary>
    /// Offers hand-made steps to the jury and checks which one it pictures. The pieces are picked
    /// from the catalogue by their properties, so the test survives changes of price.
    /// </summary>
    [Fact]
    public void TheAdviceIsHersOrElseTheCheapestThatTheJudgesLoveAndThatCostsLessThanTheStarPays()
    {
        // Stands for an id that the catalogue doesn't know; a step that contains it is dropped as
        // a whole, even if the rest of it is hers.
        const int Unknown = 99999;
        using var player = Player.Start();
        player.Do(() =>
        {
            var loved = CompetitionClothingObjectRequirementsList.LovedAt(Find(101)).ToList();
            var unloved = Catalogue.Clothes.Except(loved).First(item => !item.IsOwned() && item.Price.ContentLock == ContentLockType.Coins);
            // Sorted by price, so that the first is the cheapest and the last the dearest. The
            // assertions need these two to differ in price.
            var shop = loved.Where(item => !item.IsOwned() && item.Price.ContentLock == ContentLockType.Coins).OrderBy(item => item.PriceNow()).ToList();
            shop.RemoveAll(item => item.ExternalType is Purse or Necklace or Earrings or Hat or Glasses);
            // Has to be picked before the next line, which removes just such pieces: loved ones of
            // a type of which she already owns another loved one.
            var needless = shop.First(item => loved.Exists(other => other.IsOwned() && other.ExternalType == item.ExternalType));
            shop.RemoveAll(item => loved.Exists(other => other.IsOwned() && other.ExternalType == item.ExternalType));
            var (hers, cheap, dear) = (Catalogue.Clothes.First(item => item is { ExternalType: Top, IsEmpty: false } && item.IsOwned()), shop.First(), shop.Last());
            // The prize equals the price of the dearest piece, which tests the limit itself: a
            // step must cost less than the prize, so this piece alone gives no advice.
            var prize = dear.PriceNow();

            Assert.Equal([hers], Advice(prize, [dear.Id], [cheap.Id], [hers.Id]));
            Assert.Equal([cheap], Advice(prize, [dear.Id], [cheap.Id], [hers.Id, Unknown]));
            // A step may mix bought and owned pieces. Just the bought one counts against the
            // prize, so this costs as much as the cheap piece alone.
            Assert.Equal([cheap, hers], Advice(prize, [dear.Id], [cheap.Id, hers.Id]));
            Assert.Empty(Advice(prize, [dear.Id]));
            // Even an unlimited prize doesn't bring up a piece that the judges don't love, or one
            // whose type she already has covered.
            Assert.Empty(Advice(int.MaxValue, [unloved.Id], [needless.Id]));
            Assert.Equal([hers], Advice(prize: 0, [cheap.Id], [hers.Id]));
            // A piece that was just won counts as hers, so it is advised although the prize is
            // zero.
            Assert.Equal([dear], JuryRemark.Explain([new("Warm", ["Purse"], [[dear.Id]])], Find(101), [], prize: 0, won: [dear]).Pictured);
        });

        // Wraps the steps in one remark and an empty look, so the choice between steps is all that
        // varies.
        static IReadOnlyList<ClothingObject> Advice(int prize, params int[][] steps) =>
            JuryRemark.Explain([new("Warm", ["Purse"], steps)], Find(101), [], prize).Pictured;
    }

    /// <summary>
    /// Covers text that is no JSON, JSON of the wrong shape, nulls inside lists and unknown names.
    /// Without words given, the expected text is null; a usable remark still speaks when it stands
    /// after an unknown one.
    /// </summary>
    [Theory]
    [InlineData("Warm Shoes")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("[null]")]
    [InlineData("""[{"Fault":"Warm","About":[null],"Steps":[]},{"Fault":"Warm","About":["Cape"],"Steps":[null]}]""")]
    [InlineData("""[{"Fault":"Warm","About":[],"Steps":[[]]}]""")]
    [InlineData("""[{"Fault":"Novel","About":["Shoes"],"Steps":[[1]]}]""")]
    [InlineData("""[{"Fault":"Warm","About":["Cape"],"Steps":[[]],"Better":[99999]}]""", "Judges say: the cape is made for colder days.")]
    [InlineData(
        """[{"Fault":"Novel","About":["Cape"],"Steps":[]},{"Fault":"Warm","About":["Cape"],"Steps":[[1]]}]""",
        "Judges say: the cape is made for colder days.")]
    public void ARemarkOfAnotherVersionIsReadAsFarAsItMakesSense(string remarks, string? words = null)
    {
        using var player = Player.Start();
        // The pattern fails on a null result, and default then gives the same pair as a result
        // without words: null and 0. No row may picture a garment, not even the one whose step
        // holds the id 1.
        Assert.Equal((words, 0), player.Get(() =>
            JuryRemark.Explain(Remark.Read(remarks), Find(101), [], prize: 1000) is var (text, step) ? (text, step.Count) : default));
    }

    /// <summary>
    /// The first and third rows differ in one id, 19001 against 19000, which alone decides about
    /// the missed taste. The second and third differ in two added ids, which alone decide about the
    /// accessories.
    /// </summary>
    [Theory]
    [InlineData(true, true, 19001, 40000, 46040, 49000)]
    [InlineData(false, false, 19000, 40000)]
    [InlineData(false, true, 19000, 40000, 46040, 49000)]
    [InlineData(true, false, 60060, 13121, 37000, 43040)]
    public void AScriptedResultNoticesWhatTheJudgesLove(bool missesATaste, bool hasAccessories, params int[] look)
    {
        using var player = Player.Start();
        Assert.Equal(missesATaste, player.Get(() => JuryRemark.MissesATaste(Find(105), look)));
        Assert.Equal(hasAccessories, player.Get(() => JuryRemark.HasAccessories(look)));
    }

    [Fact]
    public void GarmentsThatCannotBeWornTogetherDoNotAddUp()
    {
        int[] everything = [19140, 28345, 49402, 22002, 13021, 25163, 16023, 37341, 10420, 34001, 46160, 43163, 40141];
        using var world = World.WithHousePlayers();
        var player = world.Join();

        // The pile of garments is the rival here, as StarsAgainst takes the rival first. If its
        // pieces added up, the pool's look would lose and its average would fall below 3.5.
        var stars = Enumerable.Range(0, 10).Select(_ => player.StarsAgainst(everything, world.PoolOf(101)[0], 101)).ToList();

        output.WriteLine(string.Join(' ', stars));
        Assert.InRange(stars.Average(), 3.5, 5);
    }

    /// <summary>
    /// Kills the game with no wait after entering, so the votes can't depend on the player staying
    /// connected.
    /// </summary>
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

    /// <summary>
    /// The first host has no actors and so leaves three entries without votes. Two of them share a
    /// uid in different competitions, which must not make one pass for the other.
    /// </summary>
    [Fact]
    public async Task EntriesThatAStopLeftUnseenGetTheirVotesOnceAndBeforeAnythingIsRead()
    {
        var folder = Directory.CreateTempSubdirectory("vorlique-house");
        var options = new BackendOptions { DataDirectory = folder.FullName };
        string[] entries = [Node($"A/{Uid('a')}"), Node($"A/{Uid('b')}"), Node($"A/{Uid('a')}", 148)];
        // The block ends the first host before another one opens the same folder.
        using (var stopped = new BackendHost(options))
        {
            await Task.WhenAll(entries.Select(entry => stopped.SetAsync(entry, JsonSerializer.Serialize(Duel("", entry[^24..])))));
        }

        List<DataValue[]> starts = [];
        // Starts the backend twice on the same data: the first start has to vote, and the second
        // must leave those votes alone.
        while (starts.Count < 2)
        {
            using var backend = new BackendHost(options with { Actors = [new HousePlayers()] });
            // Reads at once after the start, without waiting, so the votes must be there before
            // the first answer.
            starts.Add(await Task.WhenAll(entries.Select(backend.GetAsync)));
        }

        folder.Delete(recursive: true);
        Assert.All(starts[0], duel => Assert.True(duel["usrs"]["1"]["lc"].Integer > 0));
        // Equal values after both starts show that nobody voted again.
        Assert.Equal(starts[0], starts[1]);
    }

    /// <summary>
    /// Plays one voter through 60 rounds of loading, voting and waiting, and then checks that the
    /// lists have neither dried up nor grown.
    /// </summary>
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
            // Add returns false for a key it already holds, so a repeated duel fails here. The key
            // is made of the looks, so two duels with identical looks would count as one.
            Assert.All(player.Get(VoteOnAllLoaded), duel => Assert.True(seen.Add(duel)));
            player.Wait(0.3);
            // Moves the world's clock by four seconds a round, in small steps instead of one jump.
            for (var step = 0; step < 40; step++)
            {
                world.Time.Advance(TimeSpan.FromSeconds(0.1));
            }
        }

        Assert.All(ServerIds(player), id =>
        {
            // Cuts "/A" off the path to read the parent node, which gives all three lists in one
            // answer.
            var lists = world.Backend.GetAsync(Node("A", id)[..^2]).Result;
            Assert.Equal(4, lists["A"].Children.Count);
            Assert.InRange(lists["S"].Children.Count, 11, 22);
            Assert.InRange(lists["I"].Children.Count, 8, 12);
        });
    }

    /// <summary>
    /// Dresses an outfit in the look, adds the clothes in the given order and turns the result into
    /// ids again. The background of the look is not kept but replaced by the initial one.
    /// </summary>
    private static int[] With(int[] look, IEnumerable<ClothingObject> clothes)
    {
        var outfit = Outfit.Of(Loadout.FromIds(look).Clothes);
        clothes.ToList().ForEach(item => outfit.AddClothingObject(item));
        return [.. new Loadout(Catalogue.InitialBackground, outfit.GetDistinctClothes()).ToIds()];
    }

    /// <summary>
    /// The look has to be judged before the remark is read, as the remark is stored with the duel
    /// of that competition. The stored value is JSON, so it is parsed to get at the text inside.
    /// </summary>
    private static string? RemarksOn(Player player, int[] look, int competition, out int stars)
    {
        stars = player.StarsAgainst([], look, competition);
        return DataJson.Parse(player.Stored(Node($"A/{Uid('z')}/remark", competition))).Text;
    }

    private static List<int> ServerIds(Player player) =>
        player.Get(() => CompetitionObjectList.All.Select(each => each.ServerID).ToList());

    /// <summary>Hand-picked items carry their tag only while their competition is the current one.</summary>
    private static CompetitionObject Find(int serverId) =>
        CompetitionObject.Current = CompetitionObjectList.All.Single(each => each.ServerID == serverId);

    /// <summary>
    /// Compares the piece worn in one slot, so looks with nothing there count together as one kind.
    /// </summary>
    private static int Kinds(List<int[]> looks, ClothingType type) =>
        looks.DistinctBy(ids => Outfit.Of(Loadout.FromIds(ids).Clothes)[type]).Count();

    private static bool IsReadyFor(int serverId, int[] ids)
    {
        var look = Loadout.FromIds(ids);
        var worn = Outfit.Of(look.Clothes);
        // The ids must survive a round trip unchanged and in order, which rules out unknown ids.
        // Each garment must also still be worn after dressing, or one has pushed out another.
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
            // Must be gathered before the loaded entries are replaced by an empty list below.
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
        // Gives six shares, for 0 to 5 stars, that add up to 1. The cast prevents integer
        // division: 30 entries of 40 give 0.75 and not 0.
        double[] shares = [.. Enumerable.Range(0, 6).Select(count => stars.Count(given => given == count) / (double)stars.Count)];
        output.WriteLine($"{label}, 0 to 5 stars: {string.Join(", ", shares.Select(share => $"{share:P0}"))}");
        return shares;
    }
}
