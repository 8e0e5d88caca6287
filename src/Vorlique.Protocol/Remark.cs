using System.Text.Json;

namespace Vorlique.Protocol;

/// <summary>What the jury tells a competitor beside her likes. A duel holds it as text, so that games and servers can skip what is new.</summary>
/// <param name="Fault">What cost the look most, or "Perfect".</param>
/// <param name="About">The types of the garments to blame or praise.</param>
/// <param name="Steps">The ids of single pieces, or of pairs, of which each would win the next star.</param>
public sealed record Remark(string Fault, string[] About, int[][] Steps)
{
    private static readonly JsonSerializerOptions Json = new() { RespectRequiredConstructorParameters = true, RespectNullableAnnotations = true };

    public static Remark? Read(string? text)
    {
        try
        {
            return text is null ? null : JsonSerializer.Deserialize<Remark>(text, Json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public override string ToString() => JsonSerializer.Serialize(this, Json);
}
