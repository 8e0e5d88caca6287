using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The drawing of the world: Miller's cylindrical projection, at three degrees of longitude to a map unit.</summary>
public static class Atlas
{
    private const float DegreesPerUnit = 3;

    /// <summary>What <c>art/map/world.svg</c> covers, in map units from where the equator meets the prime meridian.</summary>
    public static Rect Extent => new(-62, -38, 128, 76);

    public static Vector2 Project(float latitude, float longitude)
    {
        var stretched = 1.25f * MathF.Log(MathF.Tan(MathF.PI / 4 + 0.4f * float.DegreesToRadians(latitude)));
        return new Vector2(longitude, float.RadiansToDegrees(stretched)) / DegreesPerUnit;
    }

    internal static void Prepare() => Art("world").Prepare();

    internal static Node Build() => new Node(nameof(Atlas))
        .Sized(Extent.Width, Extent.Height)
        .CenteredOn(Anchor.Center, Extent.Center.X, Extent.Center.Y)
        .With(new Panorama(Art("world")) { Color = Theme.Sea })
        .With(new MapBackground());

    internal static Picture Art(string name) => Picture.Load("art/map/" + name);

    /// <summary>Stands the node on a point of the map. Whatever the zoom, its content is measured in interface units.</summary>
    internal static Node StandingAt(this Node node, Vector2 point) =>
        node.CenteredOn(Anchor.Center, point.X, point.Y).With(new ReactToCameraZ());
}
