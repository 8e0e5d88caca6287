/*
 * Describes what a level slot grants and carries the grant out. GiveRewardToPlayer chooses the
 * route by Type: clothes reward themselves, colour variations go through UnlockColours, features
 * set a state, buffs are looked up by type, and the rest falls to the base class.
 * LevelRewardObject calls it on the claim and, for a claimed reward that IsLasting, again at load,
 * so the branches of the lasting types must bear repetition.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Dressup;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>What one slot of a level gives: currency, clothes, a buff or a feature.</summary>
public sealed class LevelReward : CurrencyReward
{
    /// <summary>The item or pack of a reward of that kind.</summary>
    public IRewardable? RewardedObject { get; init; }

    /// <summary>The clothes of a bundle.</summary>
    public IReadOnlyList<ClothingObject> Items { get; init; } = [];

    public string Description { get; init; } = "";

    /// <summary>The length of a buff, in milliseconds.</summary>
    public long Duration { get; init; }

    /// <summary>
    /// A currency puts its amount first: an Amount of 50 with the Description "coins" reads "50
    /// coins".
    /// </summary>
    public string Caption => Type.IsCurrency() ? Invariant($"{Amount} {Description}") : Description;

    /// <summary>Whether granting it again is harmless, so that a claimed one can be restored at every load.</summary>
    public bool IsLasting => Type is RewardType.ClothingItem or RewardType.ClothingCategory or RewardType.HaircutVariations
        or RewardType.DailyRewards or RewardType.PrestigeTattooItemBundle or RewardType.ClothingItemBundle or RewardType.TattooVariations;

    /// <summary>
    /// A single piece that is no tattoo makes the whole list a clothing bundle, named after its
    /// first piece. An empty list counts as all tattoos, so clothes[0] is not reached without an
    /// element.
    /// </summary>
    public static LevelReward BundleOf(IReadOnlyList<ClothingObject> clothes) => clothes.All(item => item is TattooClothingObject)
        ? new LevelReward { Type = RewardType.PrestigeTattooItemBundle, Items = clothes, Description = "Prestige Tattoos" }
        : new LevelReward { Type = RewardType.ClothingItemBundle, Items = clothes, Description = clothes[0].DesignName };

    /// <summary>The bundle without colour alternatives, and with one of each pair of mirrored tattoos.</summary>
    public List<ClothingObject> DistinctItems()
    {
        var shown = Items.ToList();
        // Walks backwards so that the earlier of two mirrored tattoos stays. For A and B that
        // mirror each other, B is tested first and removed because A is still in the copy; A then
        // finds no partner left and is kept.
        foreach (var item in Items.Reverse())
        {
            if (shown.Exists(other => other.Alternatives.Contains(item) || (other as TattooClothingObject)?.Inverse == item))
            {
                shown.Remove(item);
            }
        }

        return shown;
    }

    public override void GiveRewardToPlayer()
    {
        switch (Type)
        {
            case RewardType.ClothingItem or RewardType.ClothingCategory:
                RewardedObject?.Reward();
                break;
            case RewardType.PrestigeTattooItemBundle or RewardType.ClothingItemBundle:
                Items.ToList().ForEach(item => item.Reward());
                break;
            case RewardType.HaircutVariations or RewardType.TattooVariations:
                UnlockColours();
                break;
            case RewardType.VotingPower:
                CompetitionVotingManager.IncreaseVotingPower();
                break;
            case RewardType.RecentWinningLooks:
                RecentWinningLooks.SetState(true);
                break;
            case RewardType.OnTrendsFeature:
                CompetitionVotingManager.SetOnTrendsState(true);
                break;
            case RewardType.DailyRewards:
                DailyRewardSettings.Unlocked = true;
                break;
            // Reached by types that no case above names; a type without buff settings goes on to
            // the base class.
            case var _ when BuffTypeSettingsList.Instance.Of(Type) is { } buff:
                PlayerBuffsSystem.AddBuff(buff.BuffType, Duration);
                break;
            default:
                base.GiveRewardToPlayer();
                break;
        }
    }

    private void UnlockColours()
    {
        var types = Enum.GetValues<ClothingType>().Where(type => type.GetRewardTypeForClothingType() == Type).ToList();
        // All matching types are unlocked before the first item below works out its alternatives.
        types.ForEach(type => ClothingAlternativesController.SetUnlockedState(type, true));
        foreach (var item in types.SelectMany(Catalogue.ClothesOf))
        {
            item.DetermineAlternativesUnlockedState();
        }
    }
}

public sealed record SingleLevelReward(LevelReward Reward);
