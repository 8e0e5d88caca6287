/*
 * Draws evenly spaced dots between the points given to Setup while Active is true, converting
 * interface units to map units through the camera that OnWake finds.
 */
namespace Vorlique.Game.Map;

/// <summary>A straight trail of dots between two points of the map. The dots keep their size at every zoom.</summary>
public sealed class StraightAtoBLine : Graphic
{
    private const float Pitch = 32;
    private const float Radius = 5;

    private Camera camera = null!;
    private Vector2 startPoint;
    private Vector2 endPoint;

    public bool Active { get; set; }

    public void Setup(Vector2 start, Vector2 end) => (startPoint, endPoint) = (start, end);

    public void Activate(bool active) => Active = active;

    public override void Draw(Painter painter)
    {
        var unit = 1 / camera.Zoom;
        // A length of 0 keeps the loop from running, so an inactive line draws nothing.
        var length = Active ? Vector2.Distance(startPoint, endPoint) / unit : 0;
        var view = painter.VisibleArea.Inflate(Radius * unit);
        // Starting one pitch in leaves both end points free of dots: a length of 100 has them at
        // 32, 64 and 96.
        for (var along = Pitch; along < length; along += Pitch)
        {
            var dot = Vector2.Lerp(startPoint, endPoint, along / length);
            if (view.Contains(dot))
            {
                painter.FillCircle(dot, Radius * unit, Color);
            }
        }
    }

    protected override void OnWake() => camera = Node.FindAbove<Camera>()!;
}
