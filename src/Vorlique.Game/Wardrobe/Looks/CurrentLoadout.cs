/*
 * Ties one LoadoutObject to the scene through EventManager, in both directions. On the first frame
 * the look's background and clothes go out as requests, and from then on the change events write
 * what is really worn back into the look.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>Puts a saved look on the scene's model and saves every change that the player makes to it.</summary>
public sealed class CurrentLoadout(LoadoutObject usedLoadoutInScene) : Component
{
    public void InitializeLoadout()
    {
        EventManager.RequestNewBackground(usedLoadoutInScene.Loadout.Background);
        EventManager.EquipMultipleClothingObjects([.. usedLoadoutInScene.Loadout.Clothes]);
        // Stores a record with default values only; the look itself is saved by LoadoutObject.
        FileDatabase.AddOrUpdateEntry("CurrentLoadout", new CurrentLoadoutSaveData());
    }

    protected override void OnWake() => LoadoutObject.Current = usedLoadoutInScene;

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnEquippedClothesChanged, usedLoadoutInScene.UpdateClothes);
        this.Listen(EventManager.OnCurrentBackgroundChanged, OnBackgroundChanged);
        // ShareFeatures sets the other looks' Loadout directly, which announces nothing, so those
        // writes don't start another round.
        this.Listen(EventManager.OnLoadoutContentsChanged, look => look.ShareFeatures());
    }

    protected override void OnFirstFrame() => InitializeLoadout();

    private void OnBackgroundChanged(BackgroundObject? background)
    {
        if (background is null)
        {
            // Unlike UpdateBackground, this saves without announcing.
            usedLoadoutInScene.ResetBackgroundToInitial();
        }
        else
        {
            usedLoadoutInScene.UpdateBackground(background);
        }
    }
}
