using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Setup;

namespace Vorlique.Game.Map;

public static class MapFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<CityObjectSaveData>();
        SaveRecords.Allow<ContinentObjectSaveData>();
        setup.OnLaunch(LaunchStep.Catalogue, CityObjectList.Read);
        setup.OnCleanup(CleanupStep.SelectedCity, CityObject.ForgetWhereabouts);
    }
}
