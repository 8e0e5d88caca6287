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
