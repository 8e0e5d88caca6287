namespace Vorlique.Game.Wardrobe;

/// <summary>The catalogue's art. It ships in folders beside the game, and a drawing is read when it is first shown.</summary>
public static class AssetBundleWrapper
{
    private const string ClothesFolder = "model";
    private const string PicturesFolder = "art";

    private static SkeletonData? clothesBundle;

    /// <summary>The model's rig, skins, prints and animations.</summary>
    public static SkeletonData ClothesBundle => clothesBundle ?? throw new InvalidOperationException("The content bundles are not loaded.");

    public static bool Loaded => clothesBundle is not null;

    public static void Initialize() => clothesBundle = SkeletonData.Load(ClothesFolder);

    /// <summary>A background, icon, pack or competition picture by its path under the art folder.</summary>
    public static Picture LoadPicture(string name) => Picture.Load($"{PicturesFolder}/{name}");

    public static bool HasPicture(string name) => Content.Exists($"{PicturesFolder}/{name}.svg");
}
