/*
 * Rides along in the running game and reports the memory in use at fixed points, then quits.
 * Attach only subscribes to DesktopGame.Started, so it must run before that event. Watch waits for
 * the map, reports it ready and settled and, if asked to tour, runs ChangeScenes twice.
 */
using Vorlique.Desktop;
using Vorlique.Game.Core;

namespace Vorlique.Probe;

/// <summary>Reports when the map can be used, and then, if asked to, goes from scene to scene.</summary>
internal sealed class GameWatcher(bool tours) : Component
{
    private const int WarmUpChanges = 40;
    private const int Changes = 200;
    private const int FramesInEachScene = 4;

    private static readonly string[] Tour =
    [
        SceneNames.DRESSUP_SCENE_NAME,
        SceneNames.VOTE_SCENE_NAME,
        SceneNames.LEVEL_REWARDS_SCENE_NAME,
        SceneNames.ROOM_SCENE_NAME,
        SceneNames.COMPETITIONMAP_SCENE_NAME,
    ];

    public static void Attach(bool tours) => DesktopGame.Started += () => Stage.Keep(new Node("Probe").With(new GameWatcher(tours)));

    protected override void OnFirstFrame() => Run(Watch());

    private static IEnumerable<Wait> ChangeScenes(int changes, string point)
    {
        // With four frames to a scene, i = 0, 4 and 8 load the first three scenes and i = 20 the
        // first again. Both 40 and 200 are multiples of five, so each round ends on the map.
        for (var i = 0; i < changes * FramesInEachScene; i++)
        {
            if (i % FramesInEachScene == 0)
            {
                Transition.LoadSceneInstantly(Tour[i / FramesInEachScene % Tour.Length]);
            }

            yield return Wait.Frame;
        }

        yield return Wait.Seconds(Figures.SettlingSeconds);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection frees what the finalizers have just let go.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Figures.Report(point);
    }

    private IEnumerable<Wait> Watch()
    {
        yield return Wait.Until(() => Scenes.ActiveName == SceneNames.COMPETITIONMAP_SCENE_NAME && !Transition.InTransition);
        Figures.Report("ready");
        yield return Wait.Seconds(Figures.SettlingSeconds);
        Figures.Report("settled");
        foreach (var step in tours ? ChangeScenes(WarmUpChanges, "warm").Concat(ChangeScenes(Changes, "toured")) : [])
        {
            yield return step;
        }

        Device.Quit();
    }
}
