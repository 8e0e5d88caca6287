namespace Vorlique.Engine;

/// <summary>A joint that moves the drawing within its reach; <paramref name="Setup"/> is its part in the standing pose.</summary>
public sealed record Bone(int Index, string Name, Vector2 Pivot, IReadOnlyList<Ramp> Reach, BonePose Setup)
{
    /// <summary>Where a hinge such as an elbow begins to curve. Without it, all within reach turns about the pivot itself.</summary>
    public Vector2? CurveStart { get; init; }

    /// <summary>How much of the bone's motion a point of the drawing follows, from 0 to 1.</summary>
    public float WeightAt(Vector2 point)
    {
        var weight = 1f;
        for (var i = 0; i < Reach.Count; i++)
        {
            weight *= Reach[i].At(point);
        }

        return weight;
    }

    /// <summary>What a point of this weight turns about. Sliding it along a limb bends the limb in an arc and not in a hook.</summary>
    internal Vector2 PivotFor(float weight) => Vector2.Lerp(CurveStart ?? Pivot, Pivot, weight);
}

/// <summary>A weight that rises from 0 at one point to 1 at another: eased, or straight so that a long limb stays straight.</summary>
public readonly record struct Ramp(Vector2 From, Vector2 To, bool Straight = false)
{
    public float At(Vector2 point)
    {
        var along = Math.Clamp(Vector2.Dot(point - From, To - From) / Vector2.DistanceSquared(From, To), 0, 1);
        return Straight ? along : along * along * (3 - 2 * along);
    }
}
