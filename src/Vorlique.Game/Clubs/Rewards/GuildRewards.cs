/*
 * Loads the table of season prizes from JSON, checks it, and works out what a tier pays.
 * SeasonPrize.Rewards asks Instance for a tier's currencies, totalled over the challenges that
 * filled it, and then adds the season's hat to the last tier. The lookups rely on what Checked has
 * enforced: two rows to a tier, and at least one hat.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Clubs;

/// <summary>The designer's table of what the three tiers of a club's season pay.</summary>
/// <param name="HatRewards">The id of each season's hat, from season 0 on. The list repeats.</param>
public sealed record GuildRewards(
    GuildRewards.Reward[] FirstReward, GuildRewards.Reward[] SecondReward, GuildRewards.Reward[] ThirdReward, int[] HatRewards)
{
    private const string File = "clubs/rewards.json";

    public static GuildRewards Instance => field ??= Content.Read<GuildRewards>(File).Checked(new ContentPlace(File));

    public IReadOnlyList<Reward> GetRewardList(int tier) => tier switch
    {
        0 => FirstReward,
        1 => SecondReward,
        2 => ThirdReward,
        _ => [],
    };

    /// <summary>
    /// Makes a new list on each call, in row order, so SeasonPrize.Rewards can insert the hat at
    /// index 1, between the two currencies.
    /// </summary>
    public List<IRewardable> GetRewards(int tier, IReadOnlyList<Guild.ChallengeDifficulty> difficulties) =>
        [.. GetRewardList(tier).Select(row => new CurrencyReward(row.Type, row.Total(difficulties)))];

    /// <summary>
    /// With 5 hats, season 7 gets the one at index 2, and so does season -7, whose remainder is -2
    /// before Abs.
    /// </summary>
    public ClothingObject GetHatID(int seasonId) => Catalogue.FindClothing(HatRewards[Math.Abs(seasonId % HatRewards.Length)])!;

    private GuildRewards Checked(ContentPlace place)
    {
        // The names must stand in tier order: the index picks the rows, the name labels what is
        // wrong with them.
        foreach (var (tier, name) in ((string[])["firstReward", "secondReward", "thirdReward"]).Index())
        {
            place.Require(GetRewardList(tier) is { Count: 2 }, name, "it needs two rows, for the two columns of its popup");
            foreach (var (row, at) in place.Each(GetRewardList(tier), name))
            {
                at.Require(row.Type.IsCurrency(), "type", "it must be a currency");
                at.Require(row.Starting > 0, "starting", "each pays something");
                var least = new[] { row.AmountEasy, row.AmountNormal, row.AmountHard }.Min();
                at.Require(least >= 0, "amountEasy", "no amount can be negative");
            }
        }

        // GetHatID takes a remainder by this length, so an empty list would throw there.
        place.Require(HatRewards is [_, ..], "hatRewards", "it cannot be empty");
        var allHats = HatRewards.All(id => Catalogue.RequireClothing(id, File, "$.hatRewards").ExternalType == ClothingType.Hat);
        place.Require(allHats, "hatRewards", "each must be the id of a hat");
        return this;
    }

    /// <summary>An amount of a currency that grows with each challenge that filled the tier.</summary>
    public sealed record Reward(RewardType Type, int Starting, int AmountEasy, int AmountNormal, int AmountHard)
    {
        public int For(Guild.ChallengeDifficulty difficulty) => difficulty switch
        {
            Guild.ChallengeDifficulty.easy => AmountEasy,
            Guild.ChallengeDifficulty.normal => AmountNormal,
            Guild.ChallengeDifficulty.hard => AmountHard,
            _ => 0,
        };

        /// <summary>
        /// With Starting 100, easy 10 and hard 30, two easy challenges and a hard one give 100 + 10
        /// + 10 + 30 = 150.
        /// </summary>
        public int Total(IEnumerable<Guild.ChallengeDifficulty> difficulties) => Starting + difficulties.Sum(For);
    }
}
