/*
 * Turns the skeleton's file and its animation files into objects that refer to bones by index
 * instead of by name. The constructor resolves bones first, then the fields that use them, then
 * the slots that use the fields; ReadAnimation later looks names up in the same bones. The private
 * records at the end mirror the layout of the files. A name that cannot be resolved throws a
 * ContentException that names the file.
 */
namespace Vorlique.Engine;

/// <summary>The contents of skeleton.json, with names resolved.</summary>
internal sealed class Rig
{
    public Rig(string file)
    {
        var record = Content.Read<RigRecord>(file);
        Size = record.Size;
        Variants = record.Variants;
        SlotRules = record.Slots;
        // A bone's index is its place in the file. This must come before the fields and stances,
        // because FindBone searches this list.
        Bones = [.. record.Bones.Select((bone, index) => bone.ToBone(index))];
        var fields = record.Fields.ToDictionary(field => field.Key, field => ReadField(file, field.Key, field.Value));
        Field FindField(string name) => fields.GetValueOrDefault(name) ?? throw new ContentException(file, "slots", $"no field \"{name}\"");
        Slots = [.. record.Slots.Select((slot, index) => new Slot(index, slot.Name, FindField(slot.Field)))];
        Stances = [.. record.Stances.Select(each => new Stance(each.When, FindBone(file, each.Bone).Index, each.Share, each.Add))];
    }

    public Vector2 Size { get; }

    public IReadOnlyList<Bone> Bones { get; }

    public IReadOnlyList<Slot> Slots { get; }

    public IReadOnlyList<Stance> Stances { get; }

    public IReadOnlyList<SlotRecord> SlotRules { get; }

    /// <summary>The states that each suffix of a skin's name stands for.</summary>
    public IReadOnlyDictionary<string, string[]> Variants { get; }

    public static void PrepareReading()
    {
        Content.Prepare<RigRecord>();
        Content.Prepare<AnimationRecord>();
    }

    public SkeletalAnimation ReadAnimation(string file)
    {
        var record = Content.Read<AnimationRecord>(file);
        ContentException.Unless(record.Duration > 0, file, "duration", "must be positive");
        // Flattens bone, then channel, into one list with a channel for each number that moves. A
        // key's X is its time and its Y the value; keys stay in file order, and ValueAt walks them
        // expecting rising times.
        var channels = record.Bones.SelectMany(bone => bone.Value.Select(channel => new AnimationChannel(
            FindBone(file, bone.Key).Index,
            UnitOf(file, channel.Key),
            [.. channel.Value.Select(key => (key.X, key.Y))])));
        return new SkeletalAnimation(Path.GetFileNameWithoutExtension(file), record.Duration, [.. channels]);
    }

    /// <summary>
    /// A pose with 1 in the one number that the channel drives, so scaling it by a key's value
    /// leaves the others at 0. A "turn" value of 30 at a share of 0.5 adds 15 degrees.
    /// </summary>
    private static BonePose UnitOf(string file, string channel) => channel switch
    {
        "x" => new BonePose(X: 1),
        "y" => new BonePose(Y: 1),
        "turn" => new BonePose(Turn: 1),
        "growX" => new BonePose(GrowX: 1),
        "growY" => new BonePose(GrowY: 1),
        _ => throw new ContentException(file, "bones", $"a bone has no \"{channel}\""),
    };

    private Field ReadField(string file, string name, FieldRecord record)
    {
        // The bones keep the order the field lists them in, which is the order Bend applies them.
        // An empty reach gives weight 1 everywhere, and a limit is one more factor: a reach of 0.5
        // under a limit of 0.4 gives 0.2. Since the limit is added last, it still bounds a bone
        // that carries the whole field. The changes are made on copies, so other fields see the
        // bone's own reach.
        var bones = record.Bones
            .Select(bone => FindBone(file, bone))
            .Select(bone => record.Whole.Contains(bone.Name) ? bone with { Reach = [] } : bone)
            .Select(bone => record.Limits.TryGetValue(bone.Name, out var limit) ? bone with { Reach = [.. bone.Reach, limit] } : bone);
        return new Field(name, [.. bones], record.Cell);
    }

    private Bone FindBone(string file, string name) =>
        Bones.FirstOrDefault(bone => bone.Name == name) ?? throw new ContentException(file, "bones", $"no bone \"{name}\"");

    /// <summary>A slot, with the rules that hold for everything drawn in it.</summary>
    internal sealed record SlotRecord(string Name, string Field, bool Loose = false)
    {
        public string[] Sets { get; init; } = [];

        public string[] Unless { get; init; } = [];

        /// <summary>By a variant's state, the outline that the slot is cut to.</summary>
        public Dictionary<string, string> Clip { get; init; } = [];
    }

    private sealed record RigRecord(
        Vector2 Size,
        BoneRecord[] Bones,
        Dictionary<string, FieldRecord> Fields,
        SlotRecord[] Slots,
        Dictionary<string, string[]> Variants)
    {
        public StanceRecord[] Stances { get; init; } = [];
    }

    /// <summary>
    /// While the state holds, the bone's motion is multiplied by the share and then the addition is
    /// put on top: a turn of 40 with a share of 0.5 and 10 added becomes 30. The defaults leave the
    /// motion unchanged.
    /// </summary>
    private sealed record StanceRecord(string When, string Bone, float Share = 1)
    {
        public BonePose Add { get; init; }
    }

    private sealed record BoneRecord(string Name, Vector2 Pivot)
    {
        public Ramp[] Reach { get; init; } = [];

        public BonePose Setup { get; init; }

        public Vector2? CurveStart { get; init; }

        public Bone ToBone(int index) => new(index, Name, Pivot, Reach, Setup) { CurveStart = CurveStart };
    }

    private sealed record FieldRecord(Vector2 Cell, string[] Bones)
    {
        /// <summary>The bones that carry all of this field, however far it hangs beyond their reach.</summary>
        public string[] Whole { get; init; } = [];

        /// <summary>By bone, a further bound on its reach that holds in this field only.</summary>
        public Dictionary<string, Ramp> Limits { get; init; } = [];
    }

    private sealed record AnimationRecord(float Duration, Dictionary<string, Dictionary<string, Vector2[]>> Bones);
}
