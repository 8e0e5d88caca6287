using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>A currency amount, a clothing item or a city. Its kind decides how many stars win it.</summary>
public sealed class CompetitionReward : CurrencyReward
{
    public const int ClothingStars = 4;

    public CompetitionReward()
    {
    }

    /// <param name="rewardedObject">Kept only when it is the item or the city that <paramref name="type"/> promises.</param>
    public CompetitionReward(RewardType type, int amount, IRewardable? rewardedObject = null) : base(type, amount) =>
        RewardedObject = GrantsObject && rewardedObject?.RewardType == type ? rewardedObject : null;

    public IRewardable? RewardedObject { get; private set; }

    /// <summary>Takes five stars, whatever its kind.</summary>
    public bool IsTargetFifthStar { get; init; }

    public int TargetStars => IsTargetFifthStar ? 5 : Type switch
    {
        RewardType.City => 1,
        RewardType.Coins => 2,
        RewardType.Bucks => 3,
        RewardType.ClothingItem => ClothingStars,
        _ => 0,
    };

    /// <summary>The star that it is shown under. What takes none goes with the first.</summary>
    public int ShownStars => Math.Max(1, TargetStars);

    public override Picture? Visual => RewardedObject?.Visual ?? base.Visual;

    /// <summary>Its item or city is the player's already, or the item is not live.</summary>
    public bool IsSpent => RewardedObject is { } prize && (prize.IsOwned() || (prize is ClothingObject item && !item.CorrectVersion()));

    private bool GrantsObject => Type is RewardType.City or RewardType.ClothingItem;

    /// <summary>Makes this another reward. Of the objects, it takes only a clothing item.</summary>
    public void Setup(RewardType type, int amount, IRewardable? rewardedObject) =>
        (Type, Amount, RewardedObject) = (type, amount, rewardedObject as ClothingObject ?? RewardedObject);

    /// <summary>The reward under the double-rewards buff: twice a currency, for the same stars.</summary>
    public CompetitionReward Doubled() => Times(2);

    /// <summary>That share of a currency, rounded up.</summary>
    public CompetitionReward Times(double share) =>
        Type.IsCurrency() ? new(Type, (int)Math.Ceiling(share * Amount)) { IsTargetFifthStar = IsTargetFifthStar } : this;

    public override void GiveRewardToPlayer()
    {
        if (!GrantsObject)
        {
            base.GiveRewardToPlayer();
        }
        else if (RewardedObject is IIdentifiable { Id: not 0 })
        {
            RewardedObject.Reward();
        }
    }
}

public sealed record SingleCompetitionReward(CompetitionReward Reward);
