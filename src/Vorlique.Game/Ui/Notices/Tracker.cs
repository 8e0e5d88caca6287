namespace Vorlique.Game.Ui;

/// <summary>A row of a <see cref="GenericHolder"/>.</summary>
public class Tracker : Component
{
    /// <summary>The row is on its way out and ignores clicks.</summary>
    public bool Disabled { get; private set; }

    public Vector2 AppearedPosition { get; internal set; }

    public Vector2 DisappearedPosition { get; internal set; }

    /// <summary>False while a new row still waits to be laid out with the others.</summary>
    internal bool IsInPlace => AppearedPosition != default;

    public virtual void Disable()
    {
        Disabled = true;
        Node.IgnoresPointer = true;
    }
}
