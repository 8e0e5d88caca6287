/*
 * Connects the catalogue to the game's setup by allowing its save records and registering a scene,
 * a cleanup action and launch actions. Register itself loads nothing; that work sits in the
 * callbacks.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Wardrobe;

/// <summary>Registers the catalogue and the scene for grading it.</summary>
public static class WardrobeFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<ClothingObjectSaveData>();
        SaveRecords.Allow<CategoryObjectSaveData>();
        SaveRecords.Allow<BackgroundObjectSaveData>();
        SaveRecords.Allow<LoadoutObjectSaveData>();
        SaveRecords.Allow<CurrentLoadoutSaveData>();

        setup.Scene(SceneNames.CLOTHES_TEST_SCENE_NAME, ClothesTestSceneController.Build);
        setup.OnCleanup(CleanupStep.CurrentClothing, () => (ClothingObject.Current, LoadoutObject.Current) = (null, null));
        setup.OnLaunch(LaunchStep.Catalogue, () =>
        {
            AssetBundleWrapper.Initialize();
            Catalogue.Read();
            // Comes after Read, so that the catalogue's objects exist before their saved data is
            // loaded into them.
            FileDatabase.WhenLoaded(Catalogue.LoadData);
            Stage.Keep(new Node("Unloaders").With(new LoadedResourcesClearer()));
        });
        // The task is not awaited, so this launch step does not wait for the scene to open.
        setup.OnLaunch(LaunchStep.Systems, () => ClothesTestSceneController.OpenIfRequested().Forget());
    }
}
