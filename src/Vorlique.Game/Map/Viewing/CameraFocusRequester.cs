using Vorlique.Game.Core;

namespace Vorlique.Game.Map;

/// <summary>A fixed place that a control can send the camera to.</summary>
public sealed class CameraFocusRequester(Vector3 position) : Component
{
    public void RequestCameraPosition() => EventManager.RequestCameraAtPosition(position, CameraMovement.DefaultSpeed);
}
