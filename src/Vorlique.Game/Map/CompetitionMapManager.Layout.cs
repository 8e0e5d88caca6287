/*
 * Assembles the map scene: the world with its lines, markers, gifts and plane, then the shortcuts
 * and the bottom bar. BuildWorld hands out the plane and the route line, which the travel
 * controller needs together with the camera that looks at this world. The shortcuts act on the
 * finished map by changing the selected city or moving the camera.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

public sealed partial class CompetitionMapManager
{
    public static Node BuildScene()
    {
        var manager = new CompetitionMapManager();
        // Made ahead of the world because the markers, the world and the camera movement must all
        // share this one node.
        var panels = new Node("Panels");
        var world = BuildWorld(panels, out var plane, out var route);
        var camera = manager.camera = new Camera(world) { FieldOfView = CameraMovement.FieldOfView };
        manager.travelController = new TravelController(camera, plane, route);

        // The manager comes first: the camera must stand at the plane before an overdue flight lands on the same frame.
        var map = Kit.Layers(world)
            .Named("WorldMap")
            .Fill()
            .With(camera)
            .With(new CameraMovement(camera) { Interface = panels }, out manager.cameraMovement)
            .With(manager)
            .With(manager.travelController);
        return StandardScene.Build(SceneParts.All, map, manager.BuildShortcuts(), MapBottomBar.Build());
    }

    private static Node BuildWorld(Node panels, out TravelPlane plane, out CurvedAtoBLine route)
    {
        var suggestion = new CurvedAtoBLine { Color = Theme.Mint, Glows = true };
        // Cities without a gift drop out at OfType. Claims are looked at only here, while the
        // scene is built.
        var gifts = CityObjectList.All.Select(city => city.Gift).OfType<MapCityLootboxObject>().Where(gift => !gift.IsClaimed);
        // The markers are added in reverse, so that the first city's is the last child.
        return new Node("World").Holding(
            Atlas.Build(),
            new Node("LinesAhead").With(new LockedCityLines()),
            new Node("Suggestion").With(suggestion).With(new CityDestinationSuggestionController(suggestion)),
            new Node("Route").With(new CurvedAtoBLine { Color = Theme.Rose, Glows = true }, out route),
            new Node("Markers").Holding(CityObjectList.All.Reverse().Select(city => MapCityMainButton.Build(city, panels))),
            new Node("Gifts").Holding(gifts.Select(MapCityGiftBox.Build)),
            TravelPlane.Build(out plane),
            panels);
    }

    private Node BuildShortcuts()
    {
        var overview = new CameraFocusRequester(new Vector3(4, 6, CameraMovement.FarPosition.Z));
        // Latest follows the unbroken run of open cities from the start: if those at 0, 1 and 3
        // are open, it selects 1.
        return MapShortcuts.Build(
            [
                new MapShortcut("Find me", Icons.Person, ReturnToPlayer),
                new MapShortcut("Latest", Icons.Pin, () => CityObject.CurrentlySelected = CityObjectList.All.MostProgressed),
                new MapShortcut("Explore", Icons.Globe, Explore),
            ],
            CityObjectList.All.Where(city => !city.Locked)
                .Select(city => new MapShortcut(city.Name, null, () => CityObject.CurrentlySelected = city))).With(overview);

        void Explore()
        {
            // An open list would be carried half off the screen.
            CityObject.CurrentlySelected = null;
            overview.RequestCameraPosition();
        }
    }
}
