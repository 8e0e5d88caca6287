namespace Vorlique.Game.Wardrobe;

/// <summary>The place a look is shown in.</summary>
public sealed class BackgroundObject : BuyableObject<BackgroundObjectSaveData>
{
    public required string SpritePath { get; init; }

    public Picture Sprite => AssetBundleWrapper.LoadPicture(SpritePath);

    public string FullShoppingCartName => $"{Name} Background";
}
