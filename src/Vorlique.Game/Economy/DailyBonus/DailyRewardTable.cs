/*
 * Reads the daily boxes from the content file and checks them before use. Instance triggers Read,
 * which checks that there are boxes and passes each row to ReadBox, along with the luck range that
 * they all share.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The designer's table of daily boxes.</summary>
internal sealed record DailyRewardTable(int RemoveAssignedClothesAfterDays, IReadOnlyList<DailyRewardLootboxObject> Boxes)
{
    private const string File = "economy/daily-bonus.json";
    private const int MaxEnvelopes = 4;

    /// <summary>
    /// Read on first use and then kept. If reading throws, nothing is stored and the next access
    /// tries again.
    /// </summary>
    public static DailyRewardTable Instance => field ??= Read();

    private static DailyRewardTable Read()
    {
        var (file, place) = (Content.Read<TableFile>(File), new ContentPlace(File));
        place.Require(file.Boxes.Length > 0, "boxes", "there is at least one box");
        // SpecialOfferDays has no effect on the boxes; SpecialOffers uses it as the life of an
        // offer. At 3, one entered on day 10 can lapse from day 13.
        return new(file.SpecialOfferDays, [.. place.Each(file.Boxes, "boxes").Select(row => ReadBox(row.Record, row.Place, file.Luck))]);
    }

    private static DailyRewardLootboxObject ReadBox(BoxRow row, ContentPlace place, FloatMinMax luck)
    {
        place.Require(row.Envelopes.Length is >= 1 and <= MaxEnvelopes, "envelopes", "a box holds one to four");
        place.Require(row.Envelopes.All(each => each.Pays), "envelopes", "each holds some currency");
        var rewards = row.Envelopes
            .Select(each => new ChancedReward { Type = each.Type, Amount = each.Amount, MinMaxRewardMultiplier = luck });
        return new DailyRewardLootboxObject(row.Look, [.. rewards], row.ExtraPicks);
    }

    private sealed record TableFile(int SpecialOfferDays, FloatMinMax Luck, BoxRow[] Boxes);

    private sealed record BoxRow(string Look, CurrencyReward[] Envelopes, int ExtraPicks = 1);
}
