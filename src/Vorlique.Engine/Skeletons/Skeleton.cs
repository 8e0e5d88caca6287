namespace Vorlique.Engine;

/// <summary>One figure: the pose of its bones and what it wears.</summary>
public sealed class Skeleton
{
    private readonly BonePose[] pose;
    private Stance[] stances = [];

    public Skeleton(SkeletonData data)
    {
        Data = data;
        pose = new BonePose[data.Bones.Count];
        SetToSetupPose();
    }

    public SkeletonData Data { get; }

    public Skin? Skin { get; private set; }

    /// <summary>What is drawn, back to front.</summary>
    public IReadOnlyList<SkinEntry> Layers { get; private set; } = [];

    /// <summary>The pose of every bone, by its index.</summary>
    public Span<BonePose> Pose => pose;

    /// <summary>Shows the skin as it is now; set it again after changing it.</summary>
    public void SetSkin(Skin? skin)
    {
        Skin = skin;
        Layers = skin?.VisibleEntries() ?? [];
        var states = Layers.SelectMany(layer => layer.Attachment.Sets.Concat(layer.Attachment.Assumes)).ToHashSet();
        stances = [.. Data.Stances.Where(stance => states.Contains(stance.State))];
    }

    /// <summary>The pose of a bone as it is drawn, after the stances that the worn skin calls for.</summary>
    public BonePose MotionOf(Bone bone)
    {
        var motion = pose[bone.Index];
        foreach (var stance in stances)
        {
            if (stance.BoneIndex == bone.Index)
            {
                motion = motion * stance.Share + stance.Added;
            }
        }

        return motion;
    }

    public void SetToSetupPose()
    {
        for (var i = 0; i < pose.Length; i++)
        {
            pose[i] = Data.Bones[i].Setup;
        }
    }

    /// <summary>Moves points of the drawing to where the pose takes them; weights holds a row of them for each bone of the field.</summary>
    internal void Bend(Field field, Span<Vector2> points, ReadOnlySpan<float> weights)
    {
        for (var row = 0; row < field.Bones.Count; row++)
        {
            var bone = field.Bones[row];
            var motion = MotionOf(bone);
            if (motion == default)
            {
                continue;
            }

            // A share of the turn, not a blend of positions: a bent elbow keeps its thickness.
            var whole = motion.About(bone.Pivot);
            for (var i = 0; i < points.Length; i++)
            {
                var weight = weights[row * points.Length + i];
                if (weight > 0)
                {
                    points[i] = Vector2.Transform(points[i], weight < 1 ? (motion * weight).About(bone.PivotFor(weight)) : whole);
                }
            }
        }
    }
}
