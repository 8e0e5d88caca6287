/*
 * Turns the server's batch list into filters on the catalogue's items and decides when to announce
 * a batch. Settings, tutorial and scene events lead to OnMultiplayerSettingsUpdated, which tags
 * the items and compares the published list with the saved one. News opens the popup in a home
 * scene with no popup open; otherwise waitsForMap makes the next load of the competition map try
 * again. The saved list is replaced when the popup is opened, when there is no news, and when the
 * tutorial status changes.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Releases the catalogue's batches as the server's settings say, and announces each new one once.</summary>
public static class NewArrivalsSystem
{
    private static readonly SavedRecord<NewArrivalsSystemSaveData> Record = new("NewArrivalsSystemSaveData");

    private static bool waitsForMap;

    public static void Initialize()
    {
        // The save file and the settings can become ready in either order, so both call the same
        // handler, whose guard returns until both are there.
        FileDatabase.WhenLoaded(OnMultiplayerSettingsUpdated);
        EventManager.OnMultiplayerSettingsUpdated.SubscribeForGood(OnMultiplayerSettingsUpdated);
        TutorialState.OnTutorialStatusChanged.SubscribeForGood(OnTutorialStatusChanged);
        Scenes.Loaded += OnSceneLoaded;
    }

    /// <summary>Tags each batch's items. A batch that the list does not name stays unreleased.</summary>
    public static void SyncBatchesToLocalClient(IReadOnlyList<BatchIDAndStatus> downloaded)
    {
        foreach (var batch in Catalogue.Batches)
        {
            var status = StatusIn(downloaded, batch.BatchID);
            foreach (var item in batch.Clothes)
            {
                // Both tags come off first, so a batch that moves from New to Enabled ends up with
                // neither.
                item.RemoveRuntimeFilter(Filter.ExclusiveUnreleased);
                item.RemoveRuntimeFilter(Filter.ExclusiveNewArrival);
                if (status != NewArrivalsBatchStatus.Enabled)
                {
                    item.AddRuntimeFilter(status == NewArrivalsBatchStatus.New ? Filter.ExclusiveNewArrival : Filter.ExclusiveUnreleased);
                }
            }
        }
    }

    public static void OpenNewArrivalsPopup()
    {
        if (BaseScene.Instance is { } scene && scene.GetActivePopupOfType<NewArrivalsPopup>() is null)
        {
            // Saving makes these batches known, so the next settings update does not announce them
            // again.
            SaveData();
            scene.OpenPopup<NewArrivalsPopup>(PopupNames.NEW_ARRIVALS_POPUP_NAME);
        }
    }

    /// <summary>Every item of every batch with its other colours, each once.</summary>
    public static List<ClothingObject> GetAllClothesInBatches() =>
        [.. Catalogue.Batches.SelectMany(batch => batch.Clothes).SelectMany(item => item.Alternatives.Append(item)).Distinct()];

    /// <summary>
    /// A missing batch counts as Disabled, and the first entry wins if an ID is repeated.
    /// </summary>
    private static NewArrivalsBatchStatus StatusIn(IEnumerable<BatchIDAndStatus> list, int batchID) =>
        list.FirstOrDefault(entry => entry.batchID == batchID)?.status ?? NewArrivalsBatchStatus.Disabled;

    private static void SaveData() => Record.Change(data => data.previousBatchIdAndStatusState = MultiplayerSettings.NewArrivalBatchInfo);

    private static void OnMultiplayerSettingsUpdated()
    {
        if (!FileDatabase.Loaded || !MultiplayerSettings.Loaded || !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            return;
        }

        var published = MultiplayerSettings.NewArrivalBatchInfo;
        SyncBatchesToLocalClient(published);
        waitsForMap = false;
        if (!Catalogue.Batches.Any(IsNews))
        {
            SaveData();
        }
        else if (SceneNames.IsInHomeScene && BaseScene.Instance is { CurrentlyOpenedPopups: 0 })
        {
            OpenNewArrivalsPopup();
        }
        else
        {
            // The saved list is left alone here, so the batch still counts as news at the next
            // try.
            waitsForMap = true;
        }

        // A batch is news when it is New now and was Disabled or missing in the saved list. One
        // that goes from Enabled to New is not announced.
        bool IsNews(NewArrivalsBatch batch) => StatusIn(published, batch.BatchID) == NewArrivalsBatchStatus.New
            && StatusIn(Record.Data.previousBatchIdAndStatusState, batch.BatchID) == NewArrivalsBatchStatus.Disabled;
    }

    // What comes out during the tutorial is no news to a player to whom everything is new.
    private static void OnTutorialStatusChanged(TutorialStatus status)
    {
        // Saving before the update makes the comparison find no news, while the items still get
        // their tags.
        SaveData();
        OnMultiplayerSettingsUpdated();
    }

    private static void OnSceneLoaded(string sceneName)
    {
        if (waitsForMap && sceneName == SceneNames.COMPETITIONMAP_SCENE_NAME)
        {
            // The retry may set this again, for instance when another popup is already open.
            waitsForMap = false;
            OnMultiplayerSettingsUpdated();
        }
    }
}
