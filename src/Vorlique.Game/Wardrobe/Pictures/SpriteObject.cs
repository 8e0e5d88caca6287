namespace Vorlique.Game.Wardrobe;

/// <summary>A picture that is chosen by id, such as a player icon.</summary>
public sealed class SpriteObject : CatalogueObject
{
    public required string SpritePath { get; init; }

    public Picture Sprite => AssetBundleWrapper.LoadPicture(SpritePath);
}
