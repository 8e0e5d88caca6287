namespace Vorlique.Game.Ui;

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
