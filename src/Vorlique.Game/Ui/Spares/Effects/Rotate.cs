namespace Vorlique.Game.Ui;

/// <summary>Turns its node steadily, by degrees per second anticlockwise.</summary>
public sealed class Rotate(float rotateBy) : Component
{
    protected override void OnFrame() => Node.Rotation = (Node.Rotation + rotateBy * Clock.Delta) % 360;
}
