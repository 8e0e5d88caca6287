/*
 * Loading reads the rig first and then the animations through it, while the drawings are only
 * indexed by file name and read at first use. FindSkin answers from a cache and otherwise has a
 * skin built: a template directly, a variant from its template plus the states its suffix stands
 * for. Each entry of the design becomes one attachment, whose rules merge what the drawing says
 * with what the rig says for the slot. FindPicture skips skins and goes straight to the indexed
 * designs and prints.
 */
namespace Vorlique.Engine;

/// <summary>A figure's rig, template skins and animations, read from one content folder and shared by all its skeletons.</summary>
public sealed class SkeletonData
{
    private readonly Dictionary<string, Lazy<Design>> designs;
    private readonly Dictionary<string, Lazy<Design>> prints;
    private readonly Dictionary<string, SkeletalAnimation> animations;
    /// <summary>
    /// A null value records a name that was looked up and has no skin, so it is not searched for
    /// again. "default" is there from the start as an empty skin.
    /// </summary>
    private readonly Dictionary<string, Skin?> skins = new() { ["default"] = new Skin("default") };
    private readonly Rig rig;

    private SkeletonData(string folder)
    {
        rig = new Rig($"{folder}/skeleton.json");
        designs = IndexDesigns($"{folder}/skins");
        prints = IndexDesigns($"{folder}/prints");
        // Needs the rig, so it comes after it. Two clips with one name make ToDictionary throw.
        animations = Content.Files($"{folder}/animations", "*.json").Select(rig.ReadAnimation).ToDictionary(clip => clip.Name);
    }

    /// <summary>The size of the space that every picture is drawn in; y grows downward there.</summary>
    public Vector2 Size => rig.Size;

    public IReadOnlyList<Bone> Bones => rig.Bones;

    public IReadOnlyList<Slot> Slots => rig.Slots;

    public IReadOnlyCollection<SkeletalAnimation> Animations => animations.Values;

    public IReadOnlyCollection<string> TemplateNames => designs.Keys;

    public IReadOnlyCollection<string> PrintNames => prints.Keys;

    internal IReadOnlyList<Stance> Stances => rig.Stances;

    /// <summary>Reads skeleton.json and animations/ now; the drawings in skins/ and prints/ are read when first asked for.</summary>
    public static SkeletonData Load(string folder) => new(folder);

    /// <inheritdoc cref="Content.Prepare"/>
    public static void PrepareReading() => Rig.PrepareReading();

    public SkeletalAnimation? FindAnimation(string name) => animations.GetValueOrDefault(name);

    /// <summary>A template by its name, or one of its variants by the name followed by a suffix.</summary>
    public Skin? FindSkin(string name)
    {
        if (!skins.TryGetValue(name, out var skin))
        {
            skins[name] = skin = BuildSkin(name);
        }

        return skin;
    }

    /// <summary>A picture by its name: "design#entry" or "design@print#entry".</summary>
    public SkinPicture? FindPicture(string name)
    {
        // Exactly one "#" is required: "coat" and "coat#a#b" both give null.
        if (name.Split('#') is not [var source, var entry])
        {
            return null;
        }

        // An unknown print yields no design either, so "coat@nosuch#body" finds nothing instead of
        // falling back to the plain coat.
        var (design, print) = source.Split('@') switch
        {
            [var plain] => (designs.GetValueOrDefault(plain), null),
            [var printed, var printName] when prints.TryGetValue(printName, out var found) => (designs.GetValueOrDefault(printed), found),
            _ => (null, null),
        };
        // Asking for the entries reads the design's drawing; the print is read only once the entry
        // is known to exist.
        return design is not null && design.Value.Entries.Contains(entry) ? new SkinPicture(design.Value, entry, print?.Value) : null;
    }

    private static Dictionary<string, Lazy<Design>> IndexDesigns(string folder)
    {
        var index = new Dictionary<string, Lazy<Design>>();
        foreach (var file in Content.Files(folder, "*.svg"))
        {
            // Names are keys without folder or extension, so a second file of the same name is
            // refused instead of replacing the first.
            if (!index.TryAdd(Path.GetFileNameWithoutExtension(file), new Lazy<Design>(() => new Design(file))))
            {
                throw new ContentException(file, null, "another drawing has the same name");
            }
        }

        return index;
    }

    private Skin? BuildSkin(string name)
    {
        // An exact template name wins over any reading of it as a variant.
        if (designs.TryGetValue(name, out var template))
        {
            return BuildSkin(name, template.Value, []);
        }

        foreach (var (suffix, states) in rig.Variants)
        {
            // With a suffix "-open", "coat-open" leads to the design "coat". If no such design
            // exists, the search goes on with the next suffix.
            if (name.EndsWith(suffix, StringComparison.Ordinal) && designs.TryGetValue(name[..^suffix.Length], out var design))
            {
                return BuildSkin(name, design.Value, states);
            }
        }

        return null;
    }

    private Skin BuildSkin(string name, Design design, string[] states)
    {
        var skin = new Skin(name);
        foreach (var entry in design.Entries)
        {
            // The part before the first dot names the slot, so "arm.left" and "arm.right" both lie
            // in "arm" yet stay separate attachments under their full names.
            var slotName = entry.Split('.')[0];
            var slot = Slots.FirstOrDefault(slot => slot.Name == slotName)
                ?? throw new ContentException(design.File, entry, "the group is not named after a slot");
            var rules = rig.SlotRules[slot.Index];
            // Sets joins the design's own states, the slot's, and those of the variant's states
            // that the design lists in data-shares; a plain template has no states, so it gains
            // nothing from the last. Clip is the first outline the slot has for any of the states,
            // in their order, or null.
            skin.SetAttachment(slot.Index, entry, new Attachment(new SkinPicture(design, entry, null))
            {
                Sets = [.. design.Words("data-sets"), .. rules.Sets, .. states.Intersect(design.Words("data-shares"))],
                HoldsIn = design.Text("data-holds-in"),
                IsLoose = rules.Loose,
                Assumes = states,
                When = design.Words(entry, "data-when"),
                Unless = [.. design.Words(entry, "data-unless"), .. rules.Unless],
                Clip = states.Select(rules.Clip.GetValueOrDefault).FirstOrDefault(outline => outline is not null),
            });
        }

        return skin;
    }
}
