/*
 * Gathers drag movement as a store that each frame turns partly into rotation and reduces by that
 * turn times Damping.
 */
namespace Vorlique.Game.Ui;

/// <summary>Spins its node with the finger and lets it run down.</summary>
public sealed class RotateOnDrag : Component, IDragHandler
{
    private float dragDistance;

    public float Speed { get; init; } = 0.1f;
    public float Damping { get; init; } = 2;

    /// <summary>
    /// Dragging up or left adds to the store, and down or right takes from it.
    /// </summary>
    void IDragHandler.OnDrag(Press press) => dragDistance += press.Delta.Y - press.Delta.X;

    protected override void OnFrame()
    {
        var turn = dragDistance * Speed * Clock.Delta;
        Node.Rotation += turn;
        dragDistance -= turn * Damping;
        // Holds when a long frame uses up half the store or more; dropping the rest keeps the spin
        // from passing zero and reversing.
        if (MathF.Abs(dragDistance) <= MathF.Abs(turn * Damping))
        {
            dragDistance = 0;
        }
    }
}
