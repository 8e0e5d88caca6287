namespace Vorlique.Game.Wardrobe;

/// <summary>A picture that is chosen by id, such as a player icon.</summary>
public sealed class SpriteObject : CatalogueObject
{
    private Picture? portrait;

    public required string SpritePath { get; init; }

    /// <summary>What the model wears who is portrayed in front of the picture; empty for the picture alone.</summary>
    public IReadOnlyList<ClothingObject> Sitter { get; init; } = [];

    public Picture Sprite => Sitter.Count == 0 ? Artwork : portrait ??= ItemIcons.Portrait(Sitter, Artwork);

    private Picture Artwork => AssetBundleWrapper.LoadPicture(SpritePath);
}
