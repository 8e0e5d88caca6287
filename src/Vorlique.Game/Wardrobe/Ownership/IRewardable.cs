using Vorlique.Game.Economy;

namespace Vorlique.Game.Wardrobe;

/// <summary>Something that can be granted as a prize.</summary>
public interface IRewardable
{
    RewardType RewardType { get; }

    void Reward();

    bool IsOwned();
}
