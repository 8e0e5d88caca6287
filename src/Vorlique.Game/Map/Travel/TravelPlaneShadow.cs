namespace Vorlique.Game.Map;

/// <summary>Turns the shadow with the plane, and grows it with the plane's height.</summary>
public sealed class TravelPlaneShadow(TravelPlane plane) : Component
{
    private const float BaseScale = 0.58f;
    private const float ScaleChangePerUnitOfHeight = 0.25f;

    protected override void OnLateFrame()
    {
        Node.Scale = new Vector2(BaseScale + plane.Height * ScaleChangePerUnitOfHeight);
        Node.Rotation = plane.Heading;
    }
}
