using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Wardrobe;

/// <summary>A set of things that is bought or won as one.</summary>
public abstract class CategoryObject : BuyableObject<CategoryObjectSaveData>, IRewardable
{
    /// <summary>Whether its tile is marked as new until the player first opens it.</summary>
    public bool ShowNewIndicator { get; internal set; }

    public string? SpritePath { get; internal set; }

    public virtual Picture? Sprite => SpritePath is null ? null : AssetBundleWrapper.LoadPicture(SpritePath);

    public Picture? Visual => Sprite;

    public virtual RewardType RewardType => RewardType.None;

    public abstract int Count { get; }

    public int ViewedTimes
    {
        get => Record.Data.viewedTimes;
        set => Record.Change(record => record.viewedTimes = value);
    }

    public abstract bool HasViewableContent();

    public void Reward()
    {
        if (Acquire())
        {
            EventManager.RewardClaimed(this);
        }
    }

    internal override void LoadData()
    {
        Record.Create();
        base.LoadData();
    }
}
