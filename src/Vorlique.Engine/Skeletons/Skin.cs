namespace Vorlique.Engine;

/// <summary>An ordered set of attachments, each under a slot and an entry name.</summary>
public sealed class Skin(string name)
{
    private readonly OrderedDictionary<(int SlotIndex, string Name), SkinEntry> entries = [];

    public string Name { get; } = name;

    public IReadOnlyList<SkinEntry> Entries => entries.Values;

    /// <summary>Adds an entry, or replaces the one with the same slot and name.</summary>
    public void SetAttachment(int slotIndex, string name, Attachment attachment) =>
        entries[(slotIndex, name)] = new SkinEntry(slotIndex, name, attachment);

    public void AddSkin(Skin other)
    {
        foreach (var (slotIndex, entryName, attachment) in other.Entries)
        {
            SetAttachment(slotIndex, entryName, attachment);
        }
    }

    /// <summary>The entries that show when all of this skin is worn together, back to front.</summary>
    public IReadOnlyList<SkinEntry> VisibleEntries()
    {
        var states = Entries.SelectMany(entry => entry.Attachment.Sets).ToHashSet();
        var outline = Entries.Select(entry => entry.Attachment.HoldsIn).OfType<string>().FirstOrDefault();
        var visible = Entries.Where(entry => entry.Attachment.ShowsIn(states)).OrderBy(entry => entry.SlotIndex);
        return [.. visible.Select(entry => HoldIn(entry, outline))];
    }

    private static SkinEntry HoldIn(SkinEntry entry, string? outline) =>
        outline is not null && entry.Attachment.IsLoose ? entry with { Attachment = entry.Attachment with { Clip = outline } } : entry;
}

public sealed record SkinEntry(int SlotIndex, string Name, Attachment Attachment);
