namespace Vorlique.Game.Ui;

public enum Dimension
{
    Width = 0,
    Height = 1,
}

/// <summary>Gives its node a fraction of the screen's width or height.</summary>
public sealed class ScreenPercentageSizer(Dimension controlDimension, float percentageOfScreen = 0.5f) : Component
{
    protected override void OnFirstFrame() => Node.SizeDelta = controlDimension == Dimension.Width
        ? Node.SizeDelta with { X = Screen.Width * percentageOfScreen }
        : Node.SizeDelta with { Y = Screen.Height * percentageOfScreen };
}
