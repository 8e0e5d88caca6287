/*
 * Ties a set of clothing items to one ownership state, which flows from the pack to its items when
 * the pack is unlocked or loaded.
 */
using Vorlique.Game.Economy;

namespace Vorlique.Game.Wardrobe;

/// <summary>A clothing pack.</summary>
public class ClothingCategoryObject : CategoryObject
{
    public string DisplayName => Name;

    public IReadOnlyList<ClothingObject> Clothes { get; internal set; } = [];

    public bool UnlockContentsWhenUnlocked { get; init; } = true;

    public override int Count => Clothes.Count;

    public override RewardType RewardType => RewardType.ClothingCategory;

    /// <summary>
    /// Cached on first success, so later changes to Clothes or SpritePath do not show. Without
    /// scenery the first item's picture serves; a null result is not kept and is tried again.
    /// </summary>
    public override Picture? Sprite =>
        field ??= base.Sprite is { } scenery ? PackPictures.Create(scenery, Clothes) : Clothes.FirstOrDefault()?.Visual;

    public bool Contains(ClothingObject item) => Clothes.Contains(item);

    public override bool HasViewableContent() => Clothes.Any(item => item.CorrectVersion());

    public override void Unlock()
    {
        base.Unlock();
        CheckIfContentsNeedToBeUnlocked();
    }

    public void CheckIfContentsNeedToBeUnlocked()
    {
        if (!UnlockContentsWhenUnlocked || !IsOwned())
        {
            return;
        }

        foreach (var item in Clothes)
        {
            item.Unlock();
        }
    }

    internal override void LoadData()
    {
        base.LoadData();
        // Must follow the base load, which creates the record. Items added to a pack that is
        // already owned get unlocked here.
        CheckIfContentsNeedToBeUnlocked();
    }
}
