using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Protocol;

/// <summary>What the jury says of one fault of a look. A duel holds them as text, the worst first, so that games and servers can skip what is new.</summary>
/// <param name="Fault">Its name, or "Perfect" for a look without any that counts.</param>
/// <param name="About">The types of the garments to blame, to add or to praise.</param>
/// <param name="Steps">
/// The ids of single pieces, or of a few together, of which each would mend it and win the next star. What she wears already is to be taken off.
/// </param>
public sealed record Remark(string Fault, string[] About, int[][] Steps)
{
    private static readonly JsonSerializerOptions Json = new()
    {
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
    };

    /// <summary>The ids of the pieces that would do here, if not always win a star, the best first.</summary>
    public int[] Better { get; init; } = [];

    public static string Write(params IEnumerable<Remark> remarks) => JsonSerializer.Serialize(remarks, Json);

    /// <summary>Empty for what only another version can read.</summary>
    public static IReadOnlyList<Remark> Read(string? text)
    {
        try
        {
            return [.. (text is null ? null : JsonSerializer.Deserialize<Remark?[]>(text, Json))?.OfType<Remark>()
                .Where(remark => !remark.About.Contains(null) && !remark.Steps.Contains(null)) ?? []];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
