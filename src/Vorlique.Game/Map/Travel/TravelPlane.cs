using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The player's plane. Its node stays on the ground with the shadow; the body rises from there and grows.</summary>
public sealed class TravelPlane : Component
{
    private const float Size = 150;
    private const float ParkedScale = 0.66f;
    private const float LookAhead = 0.01f;

    private static readonly Curve HeightOverDistance = new((0, 0), (0.06f, 1), (0.94f, 1), (1, 0));
    private static readonly Vector2 CruisingLift = new(-14, 34);

    private Node body = null!;

    /// <summary>From 0 on the ground to 1 at cruising height.</summary>
    public float Height { get; private set; }

    /// <summary>Degrees, anticlockwise from north.</summary>
    public float Heading => body.Rotation;

    public static Node Build(out TravelPlane plane)
    {
        plane = new TravelPlane();
        var node = Kit.Layers(
            Kit.Icon(Atlas.Art("plane-shadow"), Size).With(new TravelPlaneShadow(plane)),
            Kit.Icon(Atlas.Art("plane"), Size).As(out plane.body));
        return node.Named("Plane").StandingAt(default).With(plane);
    }

    public void Park(Vector2 point) => Place(point, new Vector2(1, 0.5f), height: 0);

    /// <summary>Puts the plane on the very curve that the route between the two points is drawn along.</summary>
    public void SetPositionAndRotation(Vector2 start, Vector2 end, float percentTravelled)
    {
        var progress = Maths.Clamp01(percentTravelled);
        var point = CurvedAtoBLine.PointAt(start, end, progress);
        Place(point, CurvedAtoBLine.PointAt(start, end, progress + LookAhead) - point, HeightOverDistance.Evaluate(progress));
    }

    private void Place(Vector2 point, Vector2 direction, float height)
    {
        (Node.Position, Height) = (point, height);
        body.Rotation = float.RadiansToDegrees(MathF.Atan2(-direction.X, direction.Y));
        body.Position = CruisingLift * height;
        body.Scale = new Vector2(float.Lerp(ParkedScale, 1, height));
    }
}
