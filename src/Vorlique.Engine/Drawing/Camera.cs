namespace Vorlique.Engine;

/// <summary>
/// Looks straight at a flat world from a point before it, and shows it in its node's rectangle.
/// The world's things are children of <see cref="World"/>, placed in world units.
/// </summary>
public sealed class Camera(Node world) : Component
{
    /// <summary>A child of the camera's node, which the camera moves and scales.</summary>
    public Node World { get; } = world.CenteredOn(Anchor.Center);

    /// <summary>The point looked at, and as z the distance from the world, which is negative.</summary>
    public Vector3 Position
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    } = new(0, 0, -10);

    /// <summary>The vertical angle of view, in degrees.</summary>
    public float FieldOfView { get; init; } = 60;

    public float Aspect => Node.Width / Node.Height;

    /// <summary>Interface units for each world unit.</summary>
    public float Zoom => Node.Height / ViewHeightAt(Position.Z);

    /// <summary>The height of the world that is seen from a distance.</summary>
    public float ViewHeightAt(float distance) => 2 * MathF.Abs(distance) * MathF.Tan(float.DegreesToRadians(FieldOfView / 2));

    public Vector2 ScreenToWorld(Vector2 point) => World.WorldToLocal(point);

    protected override void OnEnable() => Apply();

    protected override void OnResized() => Apply();

    private void Apply()
    {
        if (IsAttached)
        {
            World.Scale = new Vector2(Zoom);
            World.Position = -Position.AsVector2() * Zoom;
        }
    }
}
