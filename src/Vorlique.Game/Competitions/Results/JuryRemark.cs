using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;

namespace Vorlique.Game.Competition;

/// <summary>Puts into a sentence what the jury notes beside its likes, such as "Warm Shoes".</summary>
public static class JuryRemark
{
    private static readonly string[] Praise = ["a dream", "just right", "simply stunning", "the star of the show"];

    private static readonly Dictionary<string, string> Phrases = new()
    {
        ["Missing"] = "missing",
        ["Plain"] = "could do with more accessories in its colors",
        ["Dressy"] = "too dressy for this",
        ["Casual"] = "too casual for this",
        ["Warm"] = "made for colder days",
        ["Light"] = "made for warmer days",
        ["Sunny"] = "made for sunny days",
        ["Dark"] = "asking for a sunnier color",
        ["Foreign"] = "made for another celebration",
        ["Busy"] = "one pattern too many",
        ["Clashing"] = "clashing with the rest",
        ["Business"] = "businesslike",
        ["Street"] = "streetwise",
        ["Outdoor"] = "outdoorsy",
        ["Cosy"] = "cozy",
        ["Beach"] = "beachy",
        ["ColorNude"] = "nude-toned",
    };

    /// <summary>Null without a remark, and for one that only a newer game knows. A piece of the look is called by its own name.</summary>
    public static string? Read(string? remark, params IEnumerable<int> look)
    {
        if (remark?.Split(' ') is not [var word, var type] || !Enum.TryParse<ClothingType>(type, out var garment)
            || (word == "Perfect" ? Praise[(int)garment % Praise.Length] : FindVerdict(word)) is not { } verdict)
        {
            return null;
        }

        var name = verdict.StartsWith("could do", StringComparison.Ordinal) ? "look"
            : look.Select(Catalogue.FindClothing).FirstOrDefault(item => item?.ExternalType == garment)?.DesignName
                ?? garment.ToString().ToLowerInvariant();
        var verb = verdict.StartsWith("could", StringComparison.Ordinal) ? "" : name is [.., not 's', 's'] ? "are " : "is ";
        return $"Judges say: the {name} {verb}{verdict}.";
    }

    /// <summary>For a scripted result: praises the piece that has most of what the judges love.</summary>
    public static string Encourage(CompetitionObject competition, IReadOnlyList<int> look)
    {
        var best = look.Select(Catalogue.FindClothing).OfType<ClothingObject>()
            .Where(item => Catalogue.RemovableTypes.Contains(item.ExternalType) && item.HasAtLeastOneFilter(competition.JuryLikes))
            .MaxBy(item => competition.JuryLikes.Count(item.HasFilter));
        return $"{Read($"Perfect {best?.ExternalType}", look)}\nThe other hearts went to your rival.".TrimStart();
    }

    private static string? FindVerdict(string word) =>
        IsColor(word) ? $"could be {Adjective(word)}"
        : Enum.TryParse<DressStyle>(word, out _) ? $"not {Adjective(word)} enough"
        : Phrases.GetValueOrDefault(word);

    private static bool IsColor(string word) => word.StartsWith("Color", StringComparison.Ordinal);

    private static string Adjective(string word) => Phrases.GetValueOrDefault(word) ?? word.Replace("Color", "").ToLowerInvariant();
}
