/*
 * Turns equip and unequip requests into changes of the outfit, then has the skin rebuilt from it.
 * Each change ends in Rebuild, whose announcement lets CurrentLoadout save the look; a request
 * that changes nothing returns early and announces nothing. ClothingObject.Current follows the
 * last single equip and is cleared by the other requests.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>The model of the dress-up scene. She follows the hub's requests and announces what she wears after each change.</summary>
public sealed class DressupMavette : Mavette
{
    private const float PortraitPoseTime = 0.5f;

    private List<ClothingObject> previousClothes = [];

    public void EquipClothingObject(ClothingObject? item)
    {
        ClothingObject.Current = item is { IsEmpty: false } ? item : null;
        if (item is null)
        {
            return;
        }

        // Taken before the check below, so equipping a worn item again makes the undo step equal
        // to the present outfit.
        previousClothes = GetDistinctClothes();
        ResolveClothingObjectWornStatus(item);
        if (IsClothingObjectCurrentlyEquipped(item))
        {
            return;
        }

        // Lingerie comes off first because Complete works it out anew from the other clothes.
        Outfit.RemoveLingerie();
        Outfit.AddClothingObject(item);
        if (item.IsEmpty)
        {
            // Adding the empty item pushed the worn piece out of its slots; removing it leaves
            // them bare, unless Complete must fill a mandatory type.
            Outfit.RemoveClothingObject(item);
        }

        Rebuild();
    }

    public void UnequipClothingObject(ClothingObject? item)
    {
        ClothingObject.Current = null;
        if (item is not null && IsClothingObjectCurrentlyEquipped(item))
        {
            Outfit.RemoveClothingObject(item);
            Rebuild();
        }
    }

    /// <summary>Puts on a whole look, without the items that are no longer live.</summary>
    public void EquipMultipleClothingObjects(IReadOnlyList<ClothingObject> clothes)
    {
        ClothingObject.Current = null;
        // Without a skin she must be built even if the lists match, as an empty list does with an
        // empty outfit (0 items each).
        if (Skeleton.Skin is not null && Outfit.CheckIfCurrentlyEquippedClothesAreTheSame(clothes))
        {
            return;
        }

        Outfit.ClearClothes();
        // Lingerie in the list is ignored, since Rebuild decides it from the rest.
        foreach (var item in clothes.Where(item => !Outfit.IsLingerie(item) && item.CorrectVersion()))
        {
            ResolveClothingObjectWornStatus(item);
            if (!item.IsEmpty)
            {
                Outfit.AddClothingObject(item);
            }
        }

        Rebuild();
    }

    /// <summary>Undoes the last single equip.</summary>
    public void EquipPreviousClothes() => EquipMultipleClothingObjects(previousClothes);

    /// <summary>Stops her in the pose of her portrait.</summary>
    public void ForceMainIdleAnimation()
    {
        AnimationState.SetAnimation(MavetteAnimations.Enter, loop: false);
        // Moves the enter animation on by 0.5; Apply must then pose the skeleton before the tracks
        // are cleared.
        AnimationState.Update(PortraitPoseTime);
        AnimationState.Apply(Skeleton);
        AnimationState.ClearTracks();
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRequestedEquipClothingObject, EquipClothingObject);
        this.Listen(EventManager.OnRequestedEquipPreviousClothes, EquipPreviousClothes);
        this.Listen(EventManager.OnRequestedEquipMultipleClothingObjects, EquipMultipleClothingObjects);
        this.Listen(EventManager.OnRequestedUnequipClothingObject, UnequipClothingObject);
    }

    protected override void OnFirstFrame() =>
        StartChain(MavetteAnimations.Enter, Dice.Pick(MavetteAnimations.MainIdles), ScheduleMainAnimation);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Current is static and would otherwise outlast this model.
        ClothingObject.Current = null;
    }

    private static void ResolveClothingObjectWornStatus(ClothingObject item)
    {
        if (!item.IsOwned())
        {
            return;
        }

        item.Worn = true;
        // Each variant has its own Worn flag, so a mouth's variants are marked with it.
        foreach (var variant in item.Alternatives.OfType<MouthClothingObject>())
        {
            variant.Worn = true;
        }
    }

    private void Rebuild()
    {
        // Must come before the skin is composed and the clothes announced, so that both include
        // the pieces it adds or swaps.
        Outfit.Complete();
        EquipClothes();
        EventManager.EquippedClothesChanged(GetDistinctClothes());
    }
}
