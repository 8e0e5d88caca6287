/*
 * Gives backgrounds a save type of their own, adding nothing to OwnershipSaveData.
 */
namespace Vorlique.Game.Wardrobe;

public sealed class BackgroundObjectSaveData : OwnershipSaveData;
