namespace Vorlique.Game.Ui;

/// <summary>Uses its laid-out children as slots for things that are placed by hand.</summary>
public sealed class GridPositions : EnableNumberOfChildren
{
    /// <summary>Lays out the first <paramref name="count"/> slots and hides the rest.</summary>
    public void Setup(int count)
    {
        EnableChildren(count);
        Node.LayoutNow();
    }

    /// <summary>The slot's place on the stage; zero beyond the last one.</summary>
    public Vector2 GetPosition(int index) => index < Node.Children.Count ? Node.Children[index].WorldPosition : Vector2.Zero;
}
