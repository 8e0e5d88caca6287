using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionObject
{
    public GameEvent<CompetitionReward?> OnTemporaryRewardChanged { get; } = new(survivesReset: true);

    /// <summary>The rewards as the designer wrote them.</summary>
    public IReadOnlyList<CompetitionReward> AllRewards { get; init; } = [];

    /// <summary>A one-off extra, such as the daily offer's item. It is never saved.</summary>
    public CompetitionReward? TemporaryReward
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                OnTemporaryRewardChanged.Raise(value);
            }
        }
    }

    /// <summary>What the player can still win here, as a list of her own.</summary>
    public List<CompetitionReward> Rewards => RewardsOf(withFriend: false);

    /// <summary>The bounds of the likes that a duel without any votes is given.</summary>
    public int MinimumAddedLikes => CalculateMinimumAddedLikes(RawDuration);

    /// <inheritdoc cref="MinimumAddedLikes"/>
    public int MaximumAddedLikes => CalculateMaximumAddedLikes(RawDuration);

    public List<CompetitionReward> RewardsOf(bool withFriend)
    {
        var isScripted = IsFaked && !withFriend;
        var rewards = GetRawRewards(isScripted) ?? [];
        if (isScripted)
        {
            DropFirstIfSpent(rewards, RewardType.ClothingItem);
            return rewards;
        }

        // The next city of the tutorial is what its scripted entry wins.
        rewards.RemoveAll(reward => IsFaked && reward.Type == RewardType.City);
        DropFirstIfSpent(rewards, RewardType.City);
        rewards.RemoveAll(reward => reward is { Type: RewardType.ClothingItem, IsSpent: true });
        MergeTemporaryReward(rewards);
        return rewards;
    }

    /// <summary>All these clothes have won a prize here before, and now win half as much. A duel with a friend doesn't care.</summary>
    public bool HasWonIn(IEnumerable<int> look, bool withFriend) =>
        !withFriend && !IsFaked && Record.Data.wonIn is { } former && ClothesOf(look).All(former.Contains);

    public static int CalculateMinimumAddedLikes(long duration) => Maths.RoundToInt(MathF.Max(1, duration * 1.67e-7f));

    public static int CalculateMaximumAddedLikes(long duration) => Maths.RoundToInt(MathF.Max(4, duration * 3e-7f));

    public List<CompetitionReward>? GetRawRewards(bool faked) => (faked ? FakedCompetitionResults?.FakedRewards : AllRewards)?.ToList();

    public bool HasClothingReward(ClothingObject item) => AllRewards.Any(reward => reward.RewardedObject == item);

    /// <summary>How many clothing items can still be won here.</summary>
    public int GetViableItemRewardCount() => AllRewards.Append(TemporaryReward).Count(IsViableItem);

    public void GiveRewards(IEnumerable<CompetitionReward>? rewards)
    {
        foreach (var reward in rewards ?? [])
        {
            if (reward.RewardedObject is CityObject { IsInTurn: false } city)
            {
                PromiseOnArrival(city).Forget();
            }
            else
            {
                reward.GiveRewardToPlayer();
            }
        }
    }

    /// <summary>The map opens it when its turn has come.</summary>
    private static async Task PromiseOnArrival(CityObject city)
    {
        await Arrival();
        ToastSystem.Show($"You've won {city.Name}! It opens once the cities before it are open.");
    }

    /// <summary>Another hat or necklace doesn't make a look a new one.</summary>
    private static IEnumerable<int> ClothesOf(IEnumerable<int> look) =>
        JuryRemark.Worn(look, [.. JuryRemark.Garments, ClothingType.Shoes]).Select(item => item.Id);

    private static bool IsViableItem(CompetitionReward? reward) => reward is { RewardedObject: ClothingObject, IsSpent: false };

    private static void DropFirstIfSpent(List<CompetitionReward> rewards, RewardType type)
    {
        if (rewards.Find(reward => reward.Type == type) is { IsSpent: true } spent)
        {
            rewards.Remove(spent);
        }
    }

    private void MergeTemporaryReward(List<CompetitionReward> rewards)
    {
        if (TemporaryReward is not { } extra)
        {
            return;
        }

        if (extra.Type == RewardType.ClothingItem)
        {
            if (IsViableItem(extra) && !rewards.Exists(reward => reward.TargetStars == CompetitionReward.ClothingStars))
            {
                rewards.Add(extra);
            }
        }
        else if (rewards.Find(reward => reward.Type == extra.Type) is { } sameKind)
        {
            rewards.Remove(sameKind);
            rewards.Add(new CompetitionReward(extra.Type, sameKind.Amount + extra.Amount));
        }
        else
        {
            rewards.Add(extra);
        }
    }
}
