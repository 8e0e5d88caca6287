/*
 * Remembers where a touch began, compares the pointer with it every frame, and runs the matching
 * actions once the distance is passed, without waiting for release.
 */
namespace Vorlique.Game.Ui;

public readonly record struct ActionAndSwipeDirection(Direction Direction, Action Action);

/// <summary>Runs the actions of a direction as soon as a finger has travelled a fifth of the screen's width that way.</summary>
public sealed class ActionOnSwipe(params IReadOnlyList<ActionAndSwipeDirection> actions) : Component, ITouchHandler
{
    private Vector2? startPoint;

    void ITouchHandler.OnPointerEnter(Press press) => startPoint = press.Position;

    void ITouchHandler.OnPointerExit(Press press) => startPoint = null;

    protected override void OnDisable() => startPoint = null;

    protected override void OnFrame()
    {
        // With no start point the subtraction gives null and the frame ends here. On a screen 1000
        // wide, one axis must exceed 200.
        if (Pointer.Position - startPoint is not { } moved || MathF.Max(MathF.Abs(moved.X), MathF.Abs(moved.Y)) <= Screen.Width / 5)
        {
            return;
        }

        // Cleared before the actions run, so one touch fires at most once until the next enter.
        startPoint = null;
        // The longer axis decides, and a tie counts as sideways: (-250, 100) is Left.
        var direction = MathF.Abs(moved.X) >= MathF.Abs(moved.Y)
            ? moved.X < 0 ? Direction.Left : Direction.Right
            : moved.Y < 0 ? Direction.Down : Direction.Up;
        foreach (var entry in actions.Where(entry => entry.Direction == direction))
        {
            entry.Action();
        }
    }
}
