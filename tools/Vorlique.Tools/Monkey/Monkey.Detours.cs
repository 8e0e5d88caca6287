/*
 * Lets an errand be broken off midway for a look at the level rewards, and sits out flights.
 * TakeADetour puts a leg for ReturnTo before the legs still waiting, so WalkOn takes the errand up
 * again where it stopped. ReturnTo hands the watchdog both the scene she left and the one she
 * reached.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Map;

namespace Vorlique.Tools;

// What she looks at half-way through something else. Coming back, she must find it as she left it.
internal sealed partial class Monkey
{
    private static readonly string[] FlowScenes =
        [SceneNames.DRESSUP_SCENE_NAME, SceneNames.ROOM_SCENE_NAME, SceneNames.COMPETITIONENTER_SCENE_NAME];

    private bool TakeADetour()
    {
        if (glance.Popups is not [] || !FlowScenes.Contains(glance.Scene) || !TapAny("#Level \""))
        {
            return false;
        }

        var (scene, flow) = (glance.Scene, errand);
        errand = new([new Leg(() => ReturnTo(scene), Patience: 12, IsOptional: true), .. flow]);
        return true;
    }

    private bool ReturnTo(string scene)
    {
        if (glance.Scene != SceneNames.LEVEL_REWARDS_SCENE_NAME)
        {
            return true;
        }

        if (TapAny("#Back"))
        {
            var reached = player.Scene;
            watchdog.CheckReturn(scene, reached);
        }

        return false;
    }

    private void WaitForTheArrival()
    {
        var left = player.Get(() => TravelController.InTransit ? TravelController.TimeLeft / 1000.0 : 0);
        if (left > 5)
        {
            // With 60 seconds left this skips either 57, to see her land, or 90, to come back
            // afterwards.
            player.Skip(TimeSpan.FromSeconds(Chance(0.5) ? left - 3 : left + 30));
        }

        player.Wait(11);
    }
}
