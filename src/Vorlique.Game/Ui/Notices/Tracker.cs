namespace Vorlique.Game.Ui;

/// <summary>A row of a <see cref="GenericHolder"/>.</summary>
public class Tracker : Component
{
    /// <summary>The row is on its way out and ignores clicks.</summary>
    public bool Disabled { get; private set; }

    public Vector2 AppearedPosition { get; internal set; }

    public Vector2 DisappearedPosition { get; internal set; }

    /// <summary>As it was when the rows were last laid out; 0 while a new row still waits for that.</summary>
    internal float HeightInPlace { get; set; }

    internal bool IsInPlace => HeightInPlace > 0;

    public virtual void Disable()
    {
        Disabled = true;
        Node.IgnoresPointer = true;
    }
}
