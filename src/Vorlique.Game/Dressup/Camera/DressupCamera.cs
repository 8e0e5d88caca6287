using Vorlique.Game.Core;

namespace Vorlique.Game.Dressup;

/// <summary>Pans over the stage when the hub asks. Its position is in stage units, from where it rests.</summary>
public sealed class DressupCamera(Node world) : Component
{
    public Vector2 Position { get => -world.Shift; set => world.Shift = -value; }

    protected override void OnEnable() => this.Listen(EventManager.OnRequestedCameraAtPosition, MoveTo);

    private void MoveTo(Vector3 position, float seconds)
    {
        Tween.CancelAll(world);
        world.ShiftTo(-position.AsVector2(), seconds).Eased(Ease.OutCubic);
    }
}
