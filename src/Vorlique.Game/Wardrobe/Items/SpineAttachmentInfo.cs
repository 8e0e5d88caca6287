namespace Vorlique.Game.Wardrobe;

/// <summary>A picture that takes the place of one entry of an item's template skin.</summary>
public sealed record SpineAttachmentInfo(string SkinSlotName, string SpritePath)
{
    public SkinPicture? Sprite => AssetBundleWrapper.ClothesBundle.FindPicture(SpritePath);
}
