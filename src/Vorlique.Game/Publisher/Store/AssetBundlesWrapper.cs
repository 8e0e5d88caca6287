namespace Vorlique.Game.Publisher;

/// <summary>Finds optional content by name. A desktop has no store delivery: a bundle is a folder installed with the game.</summary>
public static class AssetBundlesWrapper
{
    public static Task<IReadOnlyList<string>?> LoadAssetBundle(string name) => GetAssetBundle(PlatformUtils.GetCurrentPlatformName(), name);

    /// <summary>The content paths of the bundle's files, on a later frame; null when there is no such bundle.</summary>
    public static async Task<IReadOnlyList<string>?> GetAssetBundle(string folder, string name)
    {
        await Clock.NextFrame();
        return Content.Files($"AssetBundles/{folder}/{name}", "*") is { Count: > 0 } files ? files : null;
    }
}
