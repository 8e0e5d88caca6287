namespace Vorlique.Engine;

/// <summary>A single track of skeletal animations: the one that plays and those queued behind it.</summary>
public sealed class AnimationState
{
    /// <summary>Seconds over which an interrupted animation gives way to the new one.</summary>
    private const float FadeDuration = 0.3f;

    private readonly Queue<TrackEntry> queue = new();
    private TrackEntry? shown;
    private TrackEntry? fading;
    private float fadeTime;

    public TrackEntry? Current { get; private set; }

    /// <summary>Starts an animation at once and drops whatever was queued.</summary>
    public TrackEntry SetAnimation(SkeletalAnimation animation, bool loop)
    {
        queue.Clear();
        fading = shown;
        fadeTime = 0;
        return Current = new TrackEntry(animation, loop);
    }

    /// <summary>Queues an animation. It follows the one before it as soon as that ends a pass, looping or not.</summary>
    public TrackEntry AddAnimation(SkeletalAnimation animation, bool loop)
    {
        if (Current is null)
        {
            return SetAnimation(animation, loop);
        }

        var entry = new TrackEntry(animation, loop);
        queue.Enqueue(entry);
        return entry;
    }

    /// <summary>Stops playing; the skeleton keeps the pose it has.</summary>
    public void ClearTracks()
    {
        queue.Clear();
        Current = null;
    }

    /// <summary>Moves on by some seconds and raises the completions on the way. Their handlers may set, queue and clear.</summary>
    public void Update(float seconds)
    {
        fadeTime += seconds;
        while (Current is { } entry)
        {
            if (!entry.IsAtEnd)
            {
                var left = entry.Animation.Duration - entry.Time;
                if (entry.Time + seconds < entry.Animation.Duration)
                {
                    entry.Time += seconds;
                    return;
                }

                seconds = Math.Max(0, seconds - left);
                entry.Finish();
            }
            else if (queue.TryDequeue(out var next))
            {
                Current = next;
            }
            else if (entry.Loop)
            {
                entry.Time = 0;
            }
            else
            {
                return;
            }
        }
    }

    /// <summary>Puts the skeleton into the pose of this moment.</summary>
    public void Apply(Skeleton skeleton)
    {
        if (Current is null)
        {
            return;
        }

        shown = Current;
        skeleton.SetToSetupPose();
        var share = fading is null ? 1 : Math.Min(1, fadeTime / FadeDuration);
        Current.Animation.AddTo(skeleton.Pose, Current.Time, share);
        if (share < 1)
        {
            fading?.Animation.AddTo(skeleton.Pose, fading.Time, 1 - share);
        }
    }
}
