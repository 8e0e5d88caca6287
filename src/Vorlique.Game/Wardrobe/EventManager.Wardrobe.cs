/*
 * Carries wardrobe news and requests between senders and handlers that need no reference to each
 * other. Each event has one method that raises it with the argument unchanged; nothing is checked
 * or stored on the way. Events with Requested in their name ask for a change and those ending in
 * Changed report one, so a request has no effect until a handler acts on it.
 */
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    /// <summary>
    /// Unlike the events of ClothingObjectFilterHelper, these are not created with survivesReset.
    /// </summary>
    public static readonly GameEvent<IBuyable> OnBoughtItem = new();
    public static readonly GameEvent<IBuyable> OnCurrentBottomBuyableChanged = new();
    public static readonly GameEvent<IRewardable> OnRewardClaimed = new();
    /// <summary>
    /// The argument may be null, so handlers must cope with there being no item.
    /// </summary>
    public static readonly GameEvent<ClothingObject?> OnCurrentClothingObjectChanged = new();
    public static readonly GameEvent<LoadoutObject> OnLoadoutContentsChanged = new();
    public static readonly GameEvent<ClothingObject?> OnRequestedEquipClothingObject = new();
    public static readonly GameEvent<ClothingObject?> OnRequestedUnequipClothingObject = new();
    public static readonly GameEvent<List<ClothingObject>> OnRequestedEquipMultipleClothingObjects = new();
    public static readonly GameEvent<IReadOnlyList<ClothingType>> OnRemoveAllClothing = new();
    public static readonly GameEvent<List<ClothingObject>> OnEquippedClothesChanged = new();
    public static readonly GameEvent<ClothingObject?> OnInitialEthnicityChosen = new();
    public static readonly GameEvent<BackgroundObject> OnRequestedBackgroundChange = new();
    public static readonly GameEvent<BackgroundObject?> OnCurrentBackgroundChanged = new();

    public static void BoughtItem(IBuyable item) => OnBoughtItem.Raise(item);

    public static void CurrentBottomBuyableChanged(IBuyable buyable) => OnCurrentBottomBuyableChanged.Raise(buyable);

    public static void RewardClaimed(IRewardable reward) => OnRewardClaimed.Raise(reward);

    public static void CurrentClothingObjectChanged(ClothingObject? item) => OnCurrentClothingObjectChanged.Raise(item);

    public static void LoadoutContentsChanged(LoadoutObject look) => OnLoadoutContentsChanged.Raise(look);

    /// <summary>
    /// Raises a request, though the name reads like the act itself: putting the item on is left to
    /// the handlers.
    /// </summary>
    public static void EquipClothingObject(ClothingObject? item) => OnRequestedEquipClothingObject.Raise(item);

    public static void UnequipClothingObject(ClothingObject? item) => OnRequestedUnequipClothingObject.Raise(item);

    public static void EquipMultipleClothingObjects(List<ClothingObject> clothes) => OnRequestedEquipMultipleClothingObjects.Raise(clothes);

    public static void RemoveAllClothing(IReadOnlyList<ClothingType> types) => OnRemoveAllClothing.Raise(types);

    /// <summary>
    /// Passes the caller's own list without copying it, so a caller that goes on changing the list
    /// should hand over a copy.
    /// </summary>
    public static void EquippedClothesChanged(List<ClothingObject> clothes) => OnEquippedClothesChanged.Raise(clothes);

    public static void InitialEthnicityChosen(ClothingObject? body) => OnInitialEthnicityChosen.Raise(body);

    public static void RequestNewBackground(BackgroundObject background) => OnRequestedBackgroundChange.Raise(background);

    /// <summary>
    /// May report null, for no background, whereas RequestNewBackground needs an actual one.
    /// </summary>
    public static void CurrentBackgroundChanged(BackgroundObject? background) => OnCurrentBackgroundChanged.Raise(background);
}
