/*
 * Turns the content files into the competitions that the game uses. The fake vote totals are read
 * as soon as the reader is created. Read then goes through the city files, converts each record
 * with ToCompetition and adds the result to the reader's list, to its city and to the hand-picked
 * sets. Each record is checked against those already added, so the order of files and records
 * matters. Read should run once per set of cities, because a second run would add the competitions
 * to them again.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ContentLockType;

namespace Vorlique.Game.Competition;

/// <summary>Reads and checks the competitions' files, and gives each city its competitions.</summary>
internal sealed class CompetitionsReader
{
    private const string FakeVotesFile = "competitions/fake-votes.json";
    private const int LeastFakeVotes = 20;

    /// <summary>
    /// Serves during the reading as the register of what came before, for the check on server ids
    /// and for unlock conditions.
    /// </summary>
    private readonly CompetitionObjectList competitions = new([]);
    private readonly CompetitionClothingObjectRequirementsList handPicked = [];
    private readonly int[] fakeVotes = Content.Read<int[]>(FakeVotesFile);

    /// <exception cref="ContentException">A file holds a mistake.</exception>
    public void Read()
    {
        // An empty array passes this check, but then no level is valid and the first competition
        // fails.
        ContentException.Unless(fakeVotes.All(total => total >= LeastFakeVotes), FakeVotesFile, "$", "a total is at least 20");
        foreach (var file in Content.Files("competitions/cities", "*.json"))
        {
            var (cityId, records) = Content.Read<CityCompetitionsRecord>(file);
            var root = new ContentPlace(file);
            var city = CityObjectList.All.WithId(cityId) ?? throw root.Mistake("city", "there is no such city");
            foreach (var (record, place) in root.Each(records, "competitions"))
            {
                var competition = ToCompetition(record, place);
                // Added only after its conversion, so a competition cannot name itself as its own
                // condition.
                competitions.Add(competition);
                city.AllCityCompetitions.Add(competition);
                handPicked.Add(new(competition, [.. (record.HandPicked ?? []).Select(set => ToSet(set.Key, set.Value, place))]));
            }
        }

        // The shared lists are replaced only when every file has passed. After a mistake they
        // still hold what they held before.
        CompetitionObjectList.All = competitions;
        CompetitionClothingObjectRequirementsList.All = handPicked;
        CompetitionLevelFakeVoteSettings.FakeVotes = fakeVotes;
    }

    private static ClothingObjectsAndRequirementFilter ToSet(Filter tag, int[] ids, ContentPlace place)
    {
        // The range goes by the enum's numeric order, so the three tags must stay next to each
        // other in Filter, or a tag placed between them would pass as well.
        place.Require(tag is >= Filter.Requirement1 and <= Filter.Requirement3, "handPicked", "a set is Requirement1, 2 or 3");
        return new(tag, [.. ids.Select(id => Catalogue.RequireClothing(id, place.File, $"{place.Path}.handPicked"))]);
    }

    /// <summary>
    /// The duration must exceed the margin, so one that equals it is refused. The cast drops
    /// fractions of a millisecond, and 90 seconds become 90000.
    /// </summary>
    private static long ToMilliseconds(TimeSpan duration, ContentPlace place)
    {
        place.Require(duration.TotalMilliseconds > CompetitionObject.CompletionMargin, "duration", "an entry lasts more than a second");
        return (long)duration.TotalMilliseconds;
    }

    /// <summary>
    /// The amount matters only for currencies: Free with 0 passes, while Coins with 0 is a mistake,
    /// as is any other lock type.
    /// </summary>
    private static Price Checked(Price price, ContentPlace place) =>
        price is { ContentLock: Free or ContentLockType.Ads } or { ContentLock: Coins or Bucks or Cherries, Amount: > 0 }
            ? price
            : throw place.Mistake("price", "a price is Free, Ads, or an amount of Coins, Bucks or Cherries");

    private static List<CompetitionReward> ToRewards(CompetitionRewardRecord[] rewards, ContentPlace place) =>
        [.. place.Each(rewards, "rewards").Select(reward => reward.Record.ToReward(reward.Place))];

    private CompetitionObject ToCompetition(CompetitionRecord record, ContentPlace place)
    {
        // Comparing with the earlier competitions is enough, since every later one is in turn
        // compared with this one.
        place.Require(competitions.All(other => other.ServerID != record.ServerID), "serverID", "another competition has it");
        // Levels count from 1 while the array counts from 0. With three totals, levels 1 to 3 are
        // accepted and 0 and 4 are refused.
        place.Require(record.Level >= 1 && record.Level <= fakeVotes.Length, "level", $"{FakeVotesFile} has no such level");
        place.Require(record.Requirements.Length <= RequirementsHelper.REQUIREMENT_NAMES.Count, "requirements", "there are at most five");
        place.Require(record.Backgrounds?.All(id => Catalogue.FindBackground(id) is not null) ?? true, "backgrounds", "one is unknown");
        var templates = AssetBundleWrapper.ClothesBundle.TemplateNames;
        // A missing list counts as correct, here and for the backgrounds, and becomes an empty one
        // below.
        place.Require(record.Favourites?.All(templates.Contains) ?? true, "favourites", "one is unknown");
        place.Check(record.Taste);
        // Built once and passed to the competition and to each of its faked results, which
        // therefore offer the same rewards.
        var rewards = ToRewards(record.Rewards, place);
        // JuryLikes keeps a fixed order: the theme's occasions, one season at most, the tags of
        // the taste's styles, and the theme's colors. If a theme names two seasons, the one listed
        // first is kept.
        return new CompetitionObject
        {
            Id = place.Id(record.Id),
            ServerID = record.ServerID,
            Name = record.Name,
            Description = record.Description,
            SpritePath = place.Picture(record.Picture),
            Level = record.Level,
            RawDuration = ToMilliseconds(record.Duration, place),
            EntryPrice = Checked(record.Price, place),
            AllRewards = rewards,
            RequirementsHardHolders = record.Requirements,
            RequirementsSoftHolders = [.. record.Theme.Select(tag => new RequirementsHolder(new RequirementFilters(tag)))],
            Taste = record.Taste,
            Favourites = record.Favourites ?? [],
            Backgrounds = [.. (record.Backgrounds ?? []).Select(id => Catalogue.FindBackground(id)!)],
            JuryLikes =
            [
                .. record.Theme.Intersect(ClothingObjectFilterHelper.OccasionFilterList),
                .. record.Theme.Intersect(ClothingObjectFilterHelper.SeasonFilterList).Take(1),
                .. ClothingObjectFilterHelper.TagsOf(record.Taste?.Styles ?? []),
                .. record.Theme.Intersect(ClothingObjectFilterHelper.ColorFilterList),
            ],
            CanEnterIfWon = Earlier(record.CanEnterIfWon, place, "canEnterIfWon"),
            CanEnterIfEntered = Earlier(record.CanEnterIfEntered, place, "canEnterIfEntered"),
            FakedTimes = record.Faked?.Length ?? 0,
            AllFakedResults =
            [
                .. place.Each(record.Faked, "faked").Select(faked => new FakedCompetitionResults(
                    ToMilliseconds(faked.Record.Duration, faked.Place),
                    Checked(faked.Record.Price, faked.Place),
                    rewards)),
            ],
        };
    }

    /// <summary>A competition can wait only on those before it, which rules out cycles.</summary>
    private List<CompetitionObject> Earlier(int[]? ids, ContentPlace place, string field) =>
    [
        .. from id in ids ?? []
           select competitions.WithId(id) ?? throw place.Mistake(field, "it names no earlier competition"),
    ];
}
