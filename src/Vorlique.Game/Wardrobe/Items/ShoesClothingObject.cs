namespace Vorlique.Game.Wardrobe;

public sealed class ShoesClothingObject : ClothingObject
{
    /// <summary>How far the shoes raise the model, in units of her drawing.</summary>
    public float AdjustModelHeight { get; internal set; }
}
