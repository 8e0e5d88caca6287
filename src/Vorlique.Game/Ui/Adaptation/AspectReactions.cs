namespace Vorlique.Game.Ui;

/// <summary>Scales its node between one size on the narrowest screen and another on the widest.</summary>
public sealed class AspectRatioScaler(float scaleAtNormalResolution = 1, float scaleAtWidestResolution = 0.6f) : Component
{
    public bool X { get; init; } = true;
    public bool Y { get; init; } = true;

    protected override void OnFrame()
    {
        var scale = Maths.Lerp(scaleAtWidestResolution, scaleAtNormalResolution, ScreenSafeAreaHelper.Narrowness);
        Node.Scale = new Vector2(X ? scale : 1, Y ? scale : 1);
    }
}

/// <summary>Sizes its node between one size on the narrowest screen and another on the widest.</summary>
public sealed class SizeDeltaBasedOnAspectRatio(Vector2 sizeDeltaAtNormalResolution, Vector2 sizeDeltaAtWidestResolution) : Component
{
    public bool AffectWidth { get; init; } = true;
    public bool AffectHeight { get; init; } = true;

    protected override void OnFrame()
    {
        var size = Vector2.Lerp(sizeDeltaAtWidestResolution, sizeDeltaAtNormalResolution, ScreenSafeAreaHelper.Narrowness);
        Node.SizeDelta = new Vector2(AffectWidth ? size.X : Node.SizeDelta.X, AffectHeight ? size.Y : Node.SizeDelta.Y);
    }
}

/// <summary>Moves its node away from its place on the narrowest screen as the screen widens.</summary>
public sealed class AspectPositionInterpolator(Vector2 normalAspectPosition, Vector2 positionChangePerUnitOfAspectChange) : Component
{
    protected override void OnFrame() =>
        Node.Position = normalAspectPosition + (Screen.Aspect - Screen.NarrowestAspect) * positionChangePerUnitOfAspectChange;
}
