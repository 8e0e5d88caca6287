/*
 * Supplies the frame benchmark with two map scenes, which pan and zoom by moving the camera along
 * sine curves of the frame count.
 */
namespace Vorlique.Tools;

internal sealed class MapScenes : IFrameScenes
{
    private static Camera? camera;

    public IEnumerable<FrameScene> Scenes =>
    [
        new("Panning the map", Reach) { EachFrame = () => Move(new(-29 + 9 * Swing(240), 14 + 4 * Swing(170), -24)), SlowFloors = 2 },
        new("Zooming the map", Reach) { EachFrame = () => Move(new(-26, 16, -25 + 15 * Swing(180))), SlowFloors = 2 },
    ];

    private static void Reach(Player player)
    {
        player.StandIn("Montreal", openUpTo: "Chicago");
        player.LookAt("Montreal");
    }

    private static void Move(Vector3 position) => (camera ??= Stage.Find<Camera>()!).Position = position;

    /// <summary>
    /// Goes from -1 to 1 and back once in the given number of frames: Swing(240) is 1 at frame 60,
    /// which puts the panning camera's x at -20.
    /// </summary>
    private static float Swing(int frames) => MathF.Sin(MathF.Tau * Clock.FrameCount / frames);
}
