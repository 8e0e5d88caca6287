using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Engine;

/// <summary>The contents of skeleton.json, with names resolved.</summary>
internal sealed class Rig
{
    private static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    private Rig(string file, RigRecord record)
    {
        Size = new Vector2(record.Size);
        Variants = record.Variants;
        Bones = [.. record.Bones.Select((bone, index) => new Bone(index, bone.Name, new Vector2(bone.Pivot), Ramps(bone), bone.Setup))];
        var fields = record.Fields.ToDictionary(
            field => field.Key,
            field => new Field(field.Key, [.. field.Value.Bones.Select(name => FindBone(file, name))], new Vector2(field.Value.Cell)));
        Field FindField(string name) => fields.GetValueOrDefault(name) ?? throw new InvalidDataException($"{file}: no field \"{name}\".");
        Slots = [.. record.Slots.Select((slot, index) => new Slot(index, slot.Name, FindField(slot.Field)))];
        SlotRules = record.Slots;
    }

    public Vector2 Size { get; }

    public IReadOnlyList<Bone> Bones { get; }

    public IReadOnlyList<Slot> Slots { get; }

    public IReadOnlyList<SlotRecord> SlotRules { get; }

    /// <summary>The states that each suffix of a skin's name stands for.</summary>
    public IReadOnlyDictionary<string, string[]> Variants { get; }

    public static Rig Read(string file) => new(file, Parse<RigRecord>(file));

    public SkeletalAnimation ReadAnimation(string file)
    {
        var record = Parse<AnimationRecord>(file);
        var channels = record.Bones.SelectMany(bone => bone.Value.Select(channel => new AnimationChannel(
            FindBone(file, bone.Key).Index,
            UnitOf(file, channel.Key),
            [.. channel.Value.Select(key => (key[0], key[1]))])));
        return new SkeletalAnimation(Path.GetFileNameWithoutExtension(file), record.Duration, [.. channels]);
    }

    private static Ramp[] Ramps(BoneRecord bone) =>
        [.. bone.Reach.Select(ramp => new Ramp(new Vector2(ramp.From), new Vector2(ramp.To), ramp.Straight))];

    private static BonePose UnitOf(string file, string channel) => channel switch
    {
        "x" => new BonePose(X: 1),
        "y" => new BonePose(Y: 1),
        "turn" => new BonePose(Turn: 1),
        "growX" => new BonePose(GrowX: 1),
        "growY" => new BonePose(GrowY: 1),
        _ => throw new InvalidDataException($"{file}: a bone has no \"{channel}\"."),
    };

    private static T Parse<T>(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllText(file), Options) ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file}: {exception.Message}", exception);
        }
    }

    private Bone FindBone(string file, string name) =>
        Bones.FirstOrDefault(bone => bone.Name == name) ?? throw new InvalidDataException($"{file}: no bone \"{name}\".");

    /// <summary>A slot, with the rules that hold for everything drawn in it.</summary>
    internal sealed record SlotRecord(string Name, string Field)
    {
        public string[] Sets { get; init; } = [];

        public string[] Unless { get; init; } = [];

        /// <summary>By a variant's state, the outline that the slot is cut to.</summary>
        public Dictionary<string, string> Clip { get; init; } = [];
    }

    private sealed record RigRecord(
        float[] Size, BoneRecord[] Bones, Dictionary<string, FieldRecord> Fields, SlotRecord[] Slots, Dictionary<string, string[]> Variants);

    private sealed record BoneRecord(string Name, float[] Pivot)
    {
        public RampRecord[] Reach { get; init; } = [];

        public BonePose Setup { get; init; }
    }

    private sealed record RampRecord(float[] From, float[] To, bool Straight = false);

    private sealed record FieldRecord(float[] Cell, string[] Bones);

    private sealed record AnimationRecord(float Duration, Dictionary<string, Dictionary<string, float[][]>> Bones);
}
