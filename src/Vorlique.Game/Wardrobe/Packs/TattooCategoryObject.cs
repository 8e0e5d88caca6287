using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>A tattoo pack: winning any one of its tattoos gives them all.</summary>
public sealed class TattooCategoryObject : ClothingCategoryObject
{
    internal override void LoadData()
    {
        base.LoadData();
        EventManager.OnRewardClaimed.SubscribeForGood(OnRewardClaimed);
    }

    private void OnRewardClaimed(IRewardable reward)
    {
        if (reward is ClothingObject tattoo && Contains(tattoo))
        {
            Reward();
        }
    }
}
