namespace Vorlique.Game.Ui;

/// <summary>Moves its node away from its place on the narrowest screen as the screen widens.</summary>
public sealed class AspectPositionInterpolator(Vector2 normalAspectPosition, Vector2 positionChangePerUnitOfAspectChange) : Component
{
    protected override void OnFrame() =>
        Node.Position = normalAspectPosition + (Screen.Aspect - Screen.NarrowestAspect) * positionChangePerUnitOfAspectChange;
}
