/*
 * Turns a level reward into the text and nodes of the reward popup. Describe puts together a
 * heading, an explanation chosen by the reward's type, and particulars such as item tiles, a step
 * in voting power or a duration. The particulars are null when there is nothing to show.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>The words and tiles that explain each kind of level reward.</summary>
internal static class LevelRewardPopupRewardsController
{
    public static IEnumerable<Node?> Describe(LevelRewardObject slot)
    {
        var reward = slot.LevelReward;
        // A currency reward of 500 is headed "+500"; other kinds use their own description.
        var heading = Kit.Title(reward.Type.IsCurrency() ? Invariant($"+{reward.Amount}") : reward.Description).OneLine();
        return [heading, Kit.Paragraph(Explain(reward.Type)), Particulars(reward)];
    }

    /// <summary>
    /// The currency test stands first and covers all currencies at once. A type without an arm of
    /// its own is looked up among the buff settings, and one missing there too gets an empty text,
    /// not an exception.
    /// </summary>
    private static string Explain(RewardType type) => type switch
    {
        _ when type.IsCurrency() => $"Claim this reward to instantly get {type.Plural()}!",
        RewardType.VotingPower => "Each of your votes gives one more like.",
        RewardType.RecentWinningLooks => "See the looks that have just won a competition.",
        RewardType.OnTrendsFeature => "Stay on trend: see what the voters love right now.",
        RewardType.LikesMultiplier => "Level up faster.",
        RewardType.HaircutVariations => "Wear your hairstyles in every color.",
        RewardType.TattooVariations => "Wear your tattoos in every color.",
        RewardType.DailyRewards => "Open a gift box every day. The longer your streak, the richer the box!",
        RewardType.ClothingCategory => "A whole pack of clothes for your wardrobe.",
        RewardType.ClothingItemBundle => "No shop sells it in this color. It is yours for leveling up!",
        RewardType.PrestigeTattooItemBundle => "Ink that only rising stars get to wear.",
        _ => BuffTypeSettingsList.Instance.Of(type)?.Explanation ?? "",
    };

    /// <summary>
    /// The first match wins, so a reward with two or more items shows tiles even if it also has a
    /// duration. A single item gets no tile and falls through to the time, which is null for a
    /// duration of 0.
    /// </summary>
    private static Node? Particulars(LevelReward reward) => reward switch
    {
        { Items.Count: > 1 } => Kit.Flow(reward.DistinctItems().Select(Tile)).Justified(Align.Center),
        { Type: RewardType.VotingPower } => PowerStep(CompetitionVotingManager.GetVotingPower()),
        _ => LevelRewardCard.TimeOf(reward, Theme.Subheading),
    };

    /// <summary>
    /// Sets the voting power she has now beside one more, for example x2 and x3, to match the "one
    /// more like" of the explanation.
    /// </summary>
    private static Node PowerStep(int power) => Kit.Row(
        Kit.Amount(Icons.Like, Invariant($"x{power}"), Theme.Heading, Theme.SoftInk),
        Kit.Icon(Icons.Arrow, color: Theme.SoftInk),
        Kit.Amount(Icons.Like, Invariant($"x{power + 1}"), Theme.Heading, Theme.DeepRose));

    /// <summary>
    /// The item is identified by its picture alone; its name goes to the node, not into a visible
    /// label.
    /// </summary>
    private static Node Tile(ClothingObject item) =>
        Kit.Layers(Kit.Art(item.Visual).Fill(16)).Named(item.Name).Square(192).Filled(Theme.White, Theme.CardRadius).Shadowed();
}
