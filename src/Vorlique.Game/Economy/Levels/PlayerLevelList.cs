/*
 * Reads the level table from its content file and joins it with the catalogue. Read picks the
 * clothes priced as level rewards, groups them by level and hands each row to ReadLevel, which
 * checks it, splits its clothes between the free and the premium slot and has ReadSlot make each
 * slot. Mark then writes the slot's side back onto the catalogue's clothes, so reading changes
 * shared items as well as returning a list.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The level table. Clothes priced as a level's reward take the place of one of that level's currency rewards.</summary>
public sealed class PlayerLevelList(IEnumerable<PlayerLevel> levels) : ReferenceList<PlayerLevel>(levels)
{
    private const string File = "economy/levels.json";

    public int TotalStarsRequiredForMaxLevel() => this.Sum(level => level.ScoreRequired);

    internal static PlayerLevelList Read()
    {
        var rows = new ContentPlace(File).Each(Content.Read<Row[]>(File)).ToList();
        var clothes = Catalogue.Clothes
            .Where(item => item is { Price.ContentLock: ContentLockType.LevelingReward, IsAlternative: false })
            .ToList();
        // For these clothes the price amount is a level number. It must lie between 2, as level 1
        // gives nothing, and the number of rows; with 30 rows, 1 and 31 are both refused.
        if (clothes.Find(item => item.Price.Amount < 2 || item.Price.Amount > rows.Count) is { } stray)
        {
            throw new ContentException(File, null, $"{stray} is priced as the reward of a level that has none");
        }

        var clothesByLevel = clothes.ToLookup(item => item.Price.Amount);
        // A level's number is its row's position plus one, so moving a row renumbers the levels
        // and shifts which clothes they get. A level without clothes gets an empty group from the
        // lookup.
        return new(rows.Select((row, index) => ReadLevel(index + 1, row.Record, row.Place, clothesByLevel[index + 1])));
    }

    private static PlayerLevel ReadLevel(int levelID, Row row, ContentPlace place, IEnumerable<ClothingObject> clothes)
    {
        if (levelID == 1)
        {
            place.Require(row is { Stars: 0, Free: null, Premium: null }, "stars", "the first level takes no stars and gives nothing");
            return new PlayerLevel(levelID, 0, "", null, null);
        }

        place.Require(row.Stars >= 1, "stars", "a level takes at least one star");
        place.Require(row.Cheer != "", "cheer", "a level has a line of its own");
        place.Require(row.Free is not null && row.Premium is not null, "free", "a level has both rewards");
        var (freeHasRoom, premiumHasRoom) = (row.Free.Type.IsCurrency(), row.Premium.Type.IsCurrency());
        place.Require(freeHasRoom || premiumHasRoom, "free", "one of a level's rewards is a currency, which clothes can replace");

        // With room on both sides, each piece goes where its own IsPremium says. With room on one
        // side, all of them go there, whatever their price says: if just the free reward is a
        // currency, even premium pieces land in the free slot.
        var isPremium = clothes.ToLookup(item => premiumHasRoom && (item.Price.IsPremium || !freeHasRoom));
        var free = ReadSlot(row.Free, place with { Path = place.Path + ".free" }, [.. isPremium[false]]);
        var premium = ReadSlot(row.Premium, place with { Path = place.Path + ".premium" }, [.. isPremium[true]]);
        Mark(free.LevelReward, isPremium: false);
        Mark(premium.LevelReward, isPremium: true);
        return new PlayerLevel(levelID, row.Stars, row.Cheer, free, premium);
    }

    // Whether clothes are premium follows from where they stand, so that no designer can forget it.
    private static void Mark(LevelReward reward, bool isPremium)
    {
        // For a reward of hair or tattoo variations, these are the alternatives it unlocks, which
        // are not among the reward's Items.
        var colours = Catalogue.Clothes
            .Where(item => item.IsAlternative && item.ExternalType.GetRewardTypeForClothingType() == reward.Type);
        foreach (var item in reward.Items.SelectMany(item => item.Alternatives.Prepend(item)).Concat(colours))
        {
            item.Price = item.Price with { IsPremium = isPremium };
            if (isPremium)
            {
                item.AddSerializedFilter(Filter.ExclusivePremium);
            }
        }
    }

    private static LevelRewardObject ReadSlot(Slot slot, ContentPlace place, List<ClothingObject> clothes)
    {
        place.Require(slot.Type.Illustration() is not null, "type", "this kind of reward has no picture");
        var isClothing = slot.Type is RewardType.ClothingItem or RewardType.ClothingCategory
            or RewardType.ClothingItemBundle or RewardType.PrestigeTattooItemBundle;
        place.Require(!isClothing, "type", "clothes name their level in the catalogue");
        // The comparison with zero binds first, so this asks that both sides agree: a currency
        // with amount 0 fails, and so does a non-currency with amount 5.
        place.Require(slot.Type.IsCurrency() == slot.Amount > 0, "amount", "currencies, and only they, have an amount");
        place.Require(BuffTypeSettingsList.Instance.Of(slot.Type) is not null == slot.Minutes > 0, "minutes", "buffs, and only they, last");
        // Clothes replace the row's type, amount and description, but the slot keeps the row's Id,
        // under which its claim is saved. For a buff, 30 minutes become a Duration of 1,800,000
        // milliseconds.
        var reward = clothes.Count > 0 ? LevelReward.BundleOf(clothes) : new LevelReward
        {
            Type = slot.Type,
            Amount = slot.Amount,
            Description = slot.Description,
            Duration = slot.Minutes * TimeSpan.MillisecondsPerMinute,
        };
        return new LevelRewardObject(place.Id(slot.Id), reward);
    }

    private sealed record Row(int Stars, string Cheer = "", Slot? Free = null, Slot? Premium = null);

    private sealed record Slot(int Id, RewardType Type, string Description, int Amount = 0, int Minutes = 0);
}
