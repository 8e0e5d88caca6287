namespace Vorlique.Engine;

/// <summary>One playing or queued run of an animation.</summary>
public sealed class TrackEntry(SkeletalAnimation animation, bool loop)
{
    /// <summary>Raised when the animation reaches its end; for a looping entry, at the end of every pass.</summary>
    public event Action<TrackEntry>? Complete;

    public SkeletalAnimation Animation { get; } = animation;

    public bool Loop { get; } = loop;

    /// <summary>Seconds into the current pass.</summary>
    public float Time { get; internal set; }

    internal bool IsAtEnd => Time >= Animation.Duration;

    internal void Finish()
    {
        Time = Animation.Duration;
        Complete?.Invoke(this);
    }
}
