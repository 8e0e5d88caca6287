/*
 * Draws the dashed route between two map points as a cubic Bézier curve, and offers the curve's
 * arithmetic as static methods, so that TravelPlane can place the plane on the same path. Setup
 * stores the two ends, and the distance between them is the whole visibility state: equal points,
 * which Deactivate sets, hide the route and stop its animation. OnFrame advances the crawl and the
 * light, and Draw turns both into positions along the curve. OnWake has to find the camera before
 * Draw can run, since every size is divided by its zoom.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>A route of crawling dashes that bows to the left of the way it goes. The dashes keep their size at every zoom.</summary>
public sealed class CurvedAtoBLine : Graphic
{
    private const float HEIGHT_PER_UNIT_OF_DISTANCE = 0.15f;
    private const float SCALE_PER_UNIT_OF_DISTANCE = 0.65f;

    // In interface units.
    private const float Dash = 16;
    /// <summary>
    /// Measured from the start of one dash to the start of the next, so the gap is 38 - 16 = 22.
    /// </summary>
    private const float Pitch = 38;
    private const float Thickness = 10;
    private const float CrawlSpeed = 30;
    private const float GlowUnit = 24;

    private const float GlowSpeed = 4;

    private Camera camera = null!;
    private Picture glow = null!;
    private float offset;
    private float glowEffectTimer;

    /// <summary>Whether a light runs along the route, from its start to its end.</summary>
    public bool Glows { get; init; }

    public bool Shown => Distance > 0;
    public Vector2 StartPoint { get; private set; }
    public Vector2 EndPoint { get; private set; }

    private float Distance => GetDistanceBetweenPoints(StartPoint, EndPoint);

    public static Vector2 CubicBezier3(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float t)
    {
        var rest = 1 - t;
        return rest * rest * rest * p0 + 3 * rest * rest * t * p1 + 3 * rest * t * t * p2 + t * t * t * p3;
    }

    public static Vector2 GetControlPoint1(Vector2 start, Vector2 end) => Vector2.Lerp(start, end, 0.25f) + Bow(start, end);

    public static Vector2 GetControlPoint2(Vector2 start, Vector2 end) => Vector2.Lerp(start, end, 0.75f) + Bow(start, end);

    public static float GetDistanceBetweenPoints(Vector2 pointOne, Vector2 pointTwo) => Vector2.Distance(pointOne, pointTwo);

    public static Vector2 GetMidPoint(Vector2 pointOne, Vector2 pointTwo) => (pointOne + pointTwo) / 2;

    public static Vector2 PointAt(Vector2 start, Vector2 end, float t) =>
        CubicBezier3(start, GetControlPoint1(start, end), GetControlPoint2(start, end), end, t);

    public void Setup(Vector2 startPoint, Vector2 endPoint) => (StartPoint, EndPoint) = (startPoint, endPoint);

    public void Deactivate() => Setup(default, default);

    public override void Draw(Painter painter)
    {
        if (!Shown)
        {
            return;
        }

        // One interface unit in map units: at zoom 4 it is 0.25, and a route of 10 map units has a
        // length of 40.
        var unit = 1 / camera.Zoom;
        var length = Distance / unit;
        // Dashes are tested by their starting point alone, so the margin must exceed a dash's
        // length, or dashes reaching into view from outside would vanish.
        var view = painter.VisibleArea.Inflate(Pitch * unit);
        if (Glows)
        {
            // The clamp keeps the light between 48 and 144 units: a distance of 4 gives 2.6 * 24 =
            // 62.4, rounded to 62.
            var size = MathF.Round(Math.Clamp(Distance * SCALE_PER_UNIT_OF_DISTANCE, 2, 6) * GlowUnit);
            using var scope = painter.Transform(PointAt(StartPoint, EndPoint, glowEffectTimer), scale: unit);
            painter.DrawPicture(glow, Rect.Around(Vector2.Zero, new Vector2(size)), Theme.White);
        }

        for (var along = offset; along < length; along += Pitch)
        {
            var from = PointAt(StartPoint, EndPoint, along / length);
            if (view.Contains(from))
            {
                // The last dash is cut off at the end point instead of running past it.
                painter.DrawLine(from, PointAt(StartPoint, EndPoint, MathF.Min(1, (along + Dash) / length)), Thickness * unit, Color);
            }
        }
    }

    protected override void OnWake() => (camera, glow) = (Node.FindAbove<Camera>()!, Picture.Load("art/effects/glow"));

    protected override void OnFrame()
    {
        if (Shown)
        {
            offset = (offset + Clock.Delta * CrawlSpeed) % Pitch;
            // The timer is a share of the route, so dividing by the distance keeps the pace near 4
            // map units a second: 20 units take 5 seconds. Routes shorter than 4 still take a full
            // second.
            glowEffectTimer = (glowEffectTimer + Clock.Delta * GlowSpeed / MathF.Max(Distance, GlowSpeed)) % 1;
        }
    }

    /// <summary>
    /// The way from start to end, turned a quarter anticlockwise. From (0, 0) to (10, 0) it is (0,
    /// 1.5), which puts the control points at (2.5, 1.5) and (7.5, 1.5) and the top of the curve at
    /// 1.125.
    /// </summary>
    private static Vector2 Bow(Vector2 start, Vector2 end) => new Vector2(start.Y - end.Y, end.X - start.X) * HEIGHT_PER_UNIT_OF_DISTANCE;
}
