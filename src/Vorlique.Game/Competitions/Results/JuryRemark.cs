using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>Puts into a sentence what the jury notes beside its likes, such as "Warm Shoes".</summary>
public static class JuryRemark
{
    private static readonly Dictionary<string, string> Verdicts = new()
    {
        ["Perfect"] = "a dream",
        ["Missing"] = "missing",
        ["Plain"] = "crying out for accessories",
        ["Dressy"] = "too dressy for this",
        ["Casual"] = "too casual for this",
        ["Warm"] = "made for colder days",
        ["Light"] = "made for warmer days",
        ["Sunny"] = "made for sunny days",
        ["Dark"] = "asking for a sunnier color",
        ["Foreign"] = "out of place here",
        ["Astray"] = "not quite on theme",
        ["Busy"] = "one pattern too many",
        ["Clashing"] = "clashing with the rest",
    };

    /// <summary>Null without a remark, and for one that only a newer game knows.</summary>
    public static string? Read(string? remark)
    {
        if (remark?.Split(' ') is not [var word, var type] || !Verdicts.TryGetValue(word, out var verdict)
            || !Enum.TryParse<ClothingType>(type, out var garment))
        {
            return null;
        }

        var name = garment.ToString().ToLowerInvariant();
        return $"Judges say: the {name} {(name is [.., not 's', 's'] ? "are" : "is")} {verdict}.";
    }
}
