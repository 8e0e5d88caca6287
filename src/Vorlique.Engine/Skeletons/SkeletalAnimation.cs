namespace Vorlique.Engine;

/// <summary>A named motion of a skeleton's bones, on top of its standing pose.</summary>
public sealed class SkeletalAnimation(string name, float duration, AnimationChannel[] channels)
{
    public string Name { get; } = name;

    /// <summary>The length in seconds.</summary>
    public float Duration { get; } = duration;

    public override string ToString() => Name;

    internal void AddTo(Span<BonePose> pose, float time, float share)
    {
        foreach (var channel in channels)
        {
            pose[channel.BoneIndex] += channel.Unit * (channel.ValueAt(time) * share);
        }
    }
}

/// <summary>The keys of one number of one bone, eased from each to the next; <paramref name="Unit"/> says which number.</summary>
public sealed record AnimationChannel(int BoneIndex, BonePose Unit, (float Time, float Value)[] Keys)
{
    public float ValueAt(float time)
    {
        var previous = Keys[0];
        foreach (var key in Keys)
        {
            if (time < key.Time)
            {
                var along = key == previous ? 0 : (time - previous.Time) / (key.Time - previous.Time);
                return float.Lerp(previous.Value, key.Value, along * along * (3 - 2 * along));
            }

            previous = key;
        }

        return previous.Value;
    }
}
