namespace Vorlique.Game.Dressup;

/// <summary>Marks its node's rectangle as all that the camera may show. Of several, the first of the highest priority counts.</summary>
public sealed class CameraLimiter(int priority = 0) : Component
{
    public int Priority => priority;
}
