namespace Vorlique.Game.Ads;

/// <summary>One of the game's own advertisements.</summary>
public sealed record HouseAdCard(string Picture, string Headline, string Text)
{
    public static IReadOnlyList<HouseAdCard> All => field ??= Content.Read<List<HouseAdCard>>("ads/house-cards.json");
}
