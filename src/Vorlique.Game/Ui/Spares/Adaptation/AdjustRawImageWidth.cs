namespace Vorlique.Game.Ui;

/// <summary>Makes its node as high as the screen and half as wide: the shape of the dressed model's picture.</summary>
public sealed class AdjustRawImageWidth : Component
{
    protected override void OnFirstFrame() => Node.SizeDelta = new Vector2(Screen.Height / 2, Screen.Height);
}
