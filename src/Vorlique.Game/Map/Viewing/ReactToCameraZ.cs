namespace Vorlique.Game.Map;

/// <summary>Rescales a thing on the map by the camera's distance. With the default scales it keeps its size on the screen.</summary>
public sealed class ReactToCameraZ : Component
{
    private Camera camera = null!;
    private float lastZoom;

    /// <summary>At 1, a unit of the node is an interface unit while the camera is far.</summary>
    public float FarScale { get; init; } = 1;

    public float CloseScale { get; init; } = CameraMovement.ClosePosition.Z / CameraMovement.FarPosition.Z;

    public float CurrentScale => Node.Scale.X;

    public float GetScaleValueBasedOnCameraPosition(Vector3 position)
    {
        var (close, far) = (CameraMovement.ClosePosition.Z, CameraMovement.FarPosition.Z);
        return Maths.Lerp(CloseScale, FarScale, Maths.InverseLerp(close, far, position.Z)) * camera.ViewHeightAt(far) / camera.Node.Height;
    }

    protected override void OnWake()
    {
        camera = Node.FindAbove<Camera>()!;
        OnLateFrame();
    }

    protected override void OnLateFrame()
    {
        if (camera.Zoom != lastZoom)
        {
            lastZoom = camera.Zoom;
            Node.Scale = new Vector2(GetScaleValueBasedOnCameraPosition(camera.Position));
        }
    }
}
