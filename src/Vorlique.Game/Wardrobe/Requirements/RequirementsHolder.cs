/*
 * Models a requirement as a list of type and tag entries and converts it to and from JSON. The
 * same class describes a worn item, so RequirementsHelper can test each entry of a requirement
 * against an item's holder. When read from JSON, each half becomes one entry and the empty ones
 * are removed, because they would take part in matching.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Game.Wardrobe;

/// <summary>
/// One requirement of a competition, met when a single worn item satisfies every entry.
/// Content writes it as <c>{ "types": ["Top", "Dress"], "filters": ["ColorRed"] }</c>; either half may be left out.
/// </summary>
[JsonConverter(typeof(RequirementsHolderConverter))]
public sealed class RequirementsHolder(params IEnumerable<RequirementBase> entries)
{
    /// <summary>
    /// TryRemoveEmptyNullEntries edits this list in place, which shows through a RequirementsList
    /// already handed out; SetRequirementsList swaps in a copy instead.
    /// </summary>
    private List<RequirementBase> requirementsList = [.. entries];

    public IReadOnlyList<RequirementBase> RequirementsList => requirementsList;

    public int RequirementsCount() => requirementsList.Count;

    public void SetRequirementsList(IEnumerable<RequirementBase> list) => requirementsList = [.. list];

    public string GetCsvString() => Join(entry => entry.GetCsvString());

    public string GetBeautifulCsvString() => Join(entry => entry.GetBeautifulCsvString());

    public bool TryRemoveEmptyNullEntries() => requirementsList.RemoveAll(entry => entry.RequirementsCount() == 0) > 0;

    /// <summary>
    /// Empty entries are skipped, or they would leave a stray separator in the text.
    /// </summary>
    private string Join(Func<RequirementBase, string> text) =>
        string.Join(", ", requirementsList.Where(entry => entry.RequirementsCount() > 0).Select(text));
}

internal sealed class RequirementsHolderConverter : JsonConverter<RequirementsHolder>
{
    public override RequirementsHolder Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        // The serializer deals with a JSON null itself and does not call this converter for it, so
        // a value is expected here.
        var (types, filters) = JsonSerializer.Deserialize<Written>(ref reader, options)!;
        RequirementBase[] entries = [new RequirementClothingTypes(types ?? []), new RequirementFilters(filters ?? [])];
        var requirement = new RequirementsHolder(entries);
        requirement.TryRemoveEmptyNullEntries();
        return requirement;
    }

    public override void Write(Utf8JsonWriter writer, RequirementsHolder value, JsonSerializerOptions options)
    {
        // Entries of one kind are flattened into one list, so a holder that is read back has at
        // most one entry of each kind.
        var types = value.RequirementsList.OfType<RequirementClothingTypes>().SelectMany(entry => entry.ClothingTypes);
        JsonSerializer.Serialize(writer, new Written([.. types], RequirementsHelper.FindFilters(value)), options);
    }

    private sealed record Written(List<ClothingType>? Types = null, List<Filter>? Filters = null);
}
