using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

/// <summary>One of the game's own advertisements.</summary>
public sealed record HouseAdCard(string Picture, string Headline, string Text)
{
    public static IReadOnlyList<HouseAdCard> All => field ??= Content.Read<List<HouseAdCard>>("ads/house-cards.json");

    /// <summary>The cards take turns, across runs too.</summary>
    public static HouseAdCard TakeNext()
    {
        var turn = (int)((uint)SavedData.GetInt(HouseAdPlayer.NextCardKey) % All.Count);
        SavedData.SetInt(HouseAdPlayer.NextCardKey, turn + 1);
        return All[turn];
    }
}
