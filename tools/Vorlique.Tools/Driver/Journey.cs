using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;

namespace Vorlique.Tools;

/// <summary>Short cuts and errands on the world map.</summary>
public static class Journey
{
    private const double CameraTime = 1;

    /// <summary>Opens the map anew for a player who stands in a city, with all cities up to that or another one long open.</summary>
    public static void StandIn(this Player player, string city, string? openUpTo = null)
    {
        player.Do(() =>
        {
            foreach (var open in CityObjectList.All.Take(CityObjectList.All.Named(openUpTo ?? city).Index + 1))
            {
                (open.Locked, open.UnlockAnimationShown) = (false, true);
            }

            Record().destinationCityID = Record().lastCity = CityObjectList.All.Named(city).Id;
            TravelController.SaveData();
            TravelController.LoadCityAtState();
        });
        player.OpenMap();

        static TravelLineControllerSaveData Record() => TravelController.GetSaveData();
    }

    /// <summary>Gives her that many lifetime entries, and opens her scene anew so that its buttons know.</summary>
    public static Player WithEntries(this Player player, int count)
    {
        player.AwaitLoading();
        player.Do(() => Progress.HaveEntered(count));
        player.Do(() => Scenes.Load(Scenes.ActiveName));
        player.Wait(CameraTime);
        return player;
    }

    public static void OpenMap(this Player player)
    {
        player.Do(() => Scenes.Load(SceneNames.COMPETITIONMAP_SCENE_NAME));
        player.Wait(CameraTime);
    }

    /// <summary>Clears the selection and brings a city into view.</summary>
    public static void LookAt(this Player player, string city, float distance = 24)
    {
        player.Do(() =>
        {
            CityObject.CurrentlySelected = null;
            EventManager.RequestCameraAtPosition(new(CityObjectList.All.Named(city).Position, -distance), speed: 0);
        });
        player.Wait(0.1);
    }

    public static void TapCity(this Player player, string city)
    {
        player.LookAt(city);
        player.Tap("#" + city, CameraTime);
    }

    /// <summary>Cuts the connection and takes the measured server time away too, as only the end of a session would.</summary>
    public static void LoseServerTime(this Player player)
    {
        const string Flag = nameof(MultiplayerController.ServerTimeAvailable);
        player.Do(() => typeof(MultiplayerController).GetProperty(Flag)!.SetValue(null, false));
        player.GoOffline();
    }

    public static void FlyTo(this Player player, string city)
    {
        player.TapCity(city);
        player.Tap("#Travel", CameraTime);
    }
}
