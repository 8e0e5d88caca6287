using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;

namespace Vorlique.Game.Setup;

/// <summary>Registers what watches over all the features: the loading screen and the request for a review.</summary>
internal static class SetupFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Scene(SceneNames.LOADING_SCENE_NAME, InitialGameLoader.Build);
        setup.OnLaunch(LaunchStep.Pictures, InitialGameLoader.PreparePictures);

        SaveRecords.Allow<AppReviewPopupDeciderSaveData>();
        setup.InSessionRoot(() => new AppReviewPopupDecider(() => CityObjectList.All.Count(city => !city.Locked)));
        EventManager.OnCompetitionCompleted.SubscribeForGood(result =>
            AppReviewPopupDecider.instance?.OnCompetitionCompleted(result.Outcome, result.StarsReceived));
    }
}
