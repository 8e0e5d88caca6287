using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>Runs both unloaders for the whole game, and tidies up behind the fade of each scene change.</summary>
internal sealed class LoadedResourcesClearer : Component
{
    protected override void OnWake()
    {
        EventManager.OnBeginLoadScene.SubscribeForGood(FreeUnused);
        EventManager.OnLastFrameBeforeNewScene.SubscribeForGood(ClothesUnloader.Pictures.ForgetUsers);
    }

    protected override void OnLateFrame()
    {
        ClothesUnloader.Pictures.Advance(Clock.UnscaledDelta);
        ImagesUnloader.Pictures.Advance(Clock.UnscaledDelta);
    }

    private static void FreeUnused(string nextScene)
    {
        ClothesUnloader.Pictures.UnloadUnused();
        ImagesUnloader.Pictures.UnloadUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized);
    }
}
