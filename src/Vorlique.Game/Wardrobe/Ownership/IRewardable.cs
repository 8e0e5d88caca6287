using Vorlique.Game.Economy;

namespace Vorlique.Game.Wardrobe;

/// <summary>Something that can be granted as a prize.</summary>
public interface IRewardable
{
    Picture? Visual { get; }

    RewardType RewardType { get; }

    void Reward();

    bool IsOwned();
}
