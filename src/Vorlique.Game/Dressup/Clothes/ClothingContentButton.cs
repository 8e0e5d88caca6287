using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>An item's tile. A tap tries the item on, takes it off, or undoes the try-on; buying happens in the cart.</summary>
public sealed partial class ClothingContentButton : ContentButton
{
    public ClothingObject ClothingObject { get; private set; } = null!;

    private bool IsFocused => ClothingObject.Current == ClothingObject;

    public void Setup(ClothingObject item)
    {
        ClothingObject = item;
        Node.Name = Invariant($"Item {item.Id}");
        foregroundImage.Picture = item.Visual;
        foregroundImage.Color = item.IsEmpty ? Theme.Disabled : Theme.White;
        DisplayButtonLock();
    }

    public void DisplayButtonLock()
    {
        var badge = ClothingObject.IsOwned() ? default : LockBadge.Of(ClothingObject);
        ShowBadge(badge);
        ResolveIndicatorStates();
    }

    public void ResolveIndicatorStates()
    {
        var item = ClothingObject;
        var worn = WornVariant() is not null;
        markers.Active = !item.IsEmpty;
        unlockedIndicator.Active = item.IsOwned();
        newItemIndicator.Active = item.IsOwned() && !item.Worn && !worn;
        premiumItemIndicator.Active = item.Price.IsPremium;
        undoClothingIndicator.Active = IsFocused;
        removeClothingIndicator.Active = worn && !IsFocused && !Catalogue.MandatoryTypes.IsDefaultClothingObject(item);

        // On the other tiles the heart is only a marker, so that it never takes a tap meant for trying on.
        favoriteToggle.Active = worn || item.IsFavorite();
        favoriteToggle.IgnoresPointer = !worn;
        favoritedItemIndicator.Picture = item.IsFavorite() ? Icons.HeartFilled : Icons.Heart;
        SetSelected(worn);
    }

    public override void InvokeActionOnClick()
    {
        var item = ClothingObject;
        item.DetermineAlternativesUnlockedState();
        if (IsFocused)
        {
            EventManager.EquipPreviousClothes();
        }
        else if (WornVariant() is { } worn && (worn != item || !Catalogue.MandatoryTypes.IsDefaultClothingObject(item)))
        {
            EventManager.UnequipClothingObject(worn);
        }
        else
        {
            EventManager.EquipClothingObject(item);
        }

        Node.Get<PulseOnTutorialState>()?.Stop();
        if (!item.IsOwned() && TutorialState.TutorialStatus == TutorialStatus.BeforeClothingBought)
        {
            TutorialState.IncreaseTutorialStatusAfterClothingClicked();
        }
    }

    public void ToggleFavoriteClothingObject()
    {
        ClothingObject.SetAsFavorite(!ClothingObject.IsFavorite());
        ToastSystem.Show(ClothingObject.IsFavorite() ? "Item favorited" : "Item unfavorited");
        ResolveIndicatorStates();
    }

    /// <summary>The tile's tutorial pulse. A tap stops it, and it ends when the tile goes back to the pool.</summary>
    public PulseOnTutorialState AddTutorialPulser()
    {
        if (Node.Get<PulseOnTutorialState>() is not { } pulse)
        {
            pulse = Node.Add(new PulseOnTutorialState(TutorialStatus.BeforeClothingBought));
            WhenDisabled(pulse.Remove);
        }

        return pulse;
    }

    /// <summary>The item itself or the one of its other colours that the look holds.</summary>
    private ClothingObject? WornVariant()
    {
        foreach (var worn in LoadoutObject.Current?.Loadout.Clothes ?? [])
        {
            if (worn == ClothingObject || worn.AlternativeParent == ClothingObject)
            {
                return worn;
            }
        }

        return null;
    }
}
