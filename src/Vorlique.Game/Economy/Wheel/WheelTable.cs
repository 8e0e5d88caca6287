using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>A prize of the wheel. For clothes the amount is only what the segment shows; the tier decides what is given.</summary>
public readonly record struct WheelReward(RewardType Type, int Amount = 0);

/// <summary>The designer's table of the wheel: the tier of each segment, and the prizes of each tier.</summary>
public sealed record WheelTable(PrizeTier[] Segments, Dictionary<PrizeTier, WheelReward[]> Prizes)
{
    /// <summary>The one place in the epic table that may hold clothes.</summary>
    public const int EpicClothesEntry = 3;

    private const string File = "economy/wheel.json";

    public static WheelTable Instance => field ??= Content.Read<WheelTable>(File).Checked(new ContentPlace(File));

    private WheelTable Checked(ContentPlace place)
    {
        place.Require(Segments.Length == WheelMotion.SegmentCount, "segments", "there are sixteen");
        var opposites = Segments.Zip(Segments[(Segments.Length / 2)..], MayLieOpposite);
        place.Require(opposites.All(fits => fits), "segments", "a common or rare segment lies opposite one of its own tier");
        foreach (var tier in Enum.GetValues<PrizeTier>())
        {
            var least = tier switch { PrizeTier.Epic => EpicClothesEntry + 2, PrizeTier.Legendary => 2, _ => 1 };
            place.Require(Segments.Contains(tier), "segments", $"no segment is {tier}");
            place.Require(Prizes.GetValueOrDefault(tier)?.Length >= least, $"prizes.{tier}", "there are too few prizes");
            var wellPlaced = Prizes[tier].Index().All(entry => Allows(tier, entry.Index, entry.Item));
            place.Require(wellPlaced, $"prizes.{tier}", "a prize is misplaced, or pays nothing");
        }

        return this;
    }

    private static bool MayLieOpposite(PrizeTier one, PrizeTier other) =>
        one == other || (one, other) is ( > PrizeTier.Rare, > PrizeTier.Rare);

    // Entry 0 stands in for clothes that have run out, so it is always a currency.
    private static bool Allows(PrizeTier tier, int entry, WheelReward prize) => prize.Type.IsCurrency()
        ? prize.Amount > 0
        : (tier, entry, prize.Type)
            is (PrizeTier.Rare or PrizeTier.Legendary, > 0, RewardType.ClothingItem)
            or (PrizeTier.Epic, EpicClothesEntry, RewardType.ClothingItem)
            or (PrizeTier.Legendary, > 0, RewardType.ClothingCategory);
}
