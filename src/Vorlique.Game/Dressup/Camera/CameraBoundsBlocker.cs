using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>Marks a panel that hides the right or the lower edge of the screen, so that the camera need not fill it.</summary>
public sealed class CameraBoundsBlocker(Direction direction) : Component
{
    /// <summary>The fraction of the screen's width at which the panel begins.</summary>
    public float FindMinViewPortX() => direction == Direction.Right && IsRunning ? Maths.Clamp01(Node.WorldRect.Left / Screen.Width) : 1;

    /// <summary>The fraction of the screen's height at which the panel ends.</summary>
    public float FindMinViewPortY() => direction == Direction.Down && IsRunning ? Maths.Clamp01(Node.WorldRect.Top / Screen.Height) : 0;
}
