/*
 * Converts requirements to and from JSON by way of the private Written record. Read makes one
 * entry from each half, and Write gathers the entries back into two lists. The caller's options
 * are passed on, so their naming and enum settings govern the nested record too.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Game.Wardrobe;

internal sealed class RequirementsHolderConverter : JsonConverter<RequirementsHolder>
{
    public override RequirementsHolder Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var (types, filters) = JsonSerializer.Deserialize<Written>(ref reader, options)!;
        RequirementBase[] entries = [new RequirementClothingTypes(types ?? []), new RequirementFilters(filters ?? [])];
        var requirement = new RequirementsHolder(entries);
        // Makes an omitted half mean no condition: an empty type entry left in place would fail
        // against every item.
        requirement.TryRemoveEmptyNullEntries();
        return requirement;
    }

    public override void Write(Utf8JsonWriter writer, RequirementsHolder value, JsonSerializerOptions options)
    {
        var types = value.RequirementsList.OfType<RequirementClothingTypes>().SelectMany(entry => entry.ClothingTypes);
        JsonSerializer.Serialize(writer, new Written([.. types], RequirementsHelper.FindFilters(value)), options);
    }

    private sealed record Written(List<ClothingType>? Types = null, List<Filter>? Filters = null);
}
