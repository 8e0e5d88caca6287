namespace Vorlique.Game.Wardrobe;

/// <summary>Clothes that ship with the game and are released together from the server's settings.</summary>
public sealed record NewArrivalsBatch(int BatchID, IReadOnlyList<ClothingObject> Clothes);
