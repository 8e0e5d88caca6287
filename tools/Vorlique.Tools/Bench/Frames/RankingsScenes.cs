/*
 * Supplies the frame benchmark with the podium and the winning looks, both on a world seeded with
 * house players. The second is kept moving by Swipe, which feeds pointer events to the game's
 * input and takes its place in the gesture from the frame count alone.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class RankingsScenes : IFrameScenes
{
    private const int FramesPerSwipe = 70;
    private const int FramesOfDragging = 36;

    public IEnumerable<FrameScene> Scenes =>
    [
        new("The podium", player =>
        {
            player.World.SeedHousePlayers();
            player.UnlockLeaderboards();
            player.OpenLeaderboards("Daily");
        })
        { Floors = 2.5 },
        new("Swiping the winning looks", player =>
        {
            player.World.SeedHousePlayers();
            player.OpenWinningLooks(TutorialState.FirstCompetitionName);
        })
        { Floors = 2.5, EachFrame = Swipe, Bytes = 32 * 1024 },
    ];

    /// <summary>Drags each card away as soon as it can be, so that nearly every frame moves one. Each swipe dresses a model anew.</summary>
    private static void Swipe()
    {
        // Frame 0 presses at x = 420, frames 1 to 35 drag left by 8 each, frame 36 releases at x =
        // 132, and the finger rests until frame 70 starts over.
        var frame = Clock.FrameCount % FramesPerSwipe;
        var (input, finger) = (Runtime.Current.Input, new Vector2(420 - 8 * frame, 480));
        if (frame == 0)
        {
            input.PointerDown(finger);
        }
        else if (frame < FramesOfDragging)
        {
            input.PointerMove(finger);
        }
        else if (frame == FramesOfDragging)
        {
            input.PointerUp(finger);
        }
    }
}
