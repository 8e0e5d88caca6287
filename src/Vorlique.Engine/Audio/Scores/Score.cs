using System.Collections.ObjectModel;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Engine;

/// <summary>A sound written down as notes. The notation is described in content/sounds/README.md.</summary>
public sealed record Score
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new JsonStringEnumConverter() },
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>Beats a minute. At the default, a beat is a second.</summary>
    public double Tempo { get; init; } = 60;

    /// <summary>The sections in the order in which they are played, such as "A A' B A''".</summary>
    public string Form { get; init; } = "A";

    /// <summary>One chord for each bar of four beats. A score with chords loops, and shorter tracks repeat to fill its sections.</summary>
    public string Chords { get; init; } = "";

    /// <summary>The chords of the sections that differ.</summary>
    public IReadOnlyDictionary<string, string> ChordsIn { get; init; } = ReadOnlyDictionary<string, string>.Empty;

    /// <summary>How late every second half-beat falls, as a share of its length.</summary>
    public double Swing { get; init; }

    /// <summary>The level of the loudest sample, where 1 is full scale.</summary>
    public float Peak { get; init; } = 0.5f;

    /// <summary>How much reverberation is mixed in.</summary>
    public float Room { get; init; } = 0.15f;

    /// <summary>Seconds that an effect rings on after its last note.</summary>
    public double Tail { get; init; } = 0.4;

    public required Track[] Tracks { get; init; }

    public bool Loops => Chords.Length > 0;

    public IEnumerable<Section> Sections => Words(Form).Select(name => new Section(name, Words(Section.Find(name, ChordsIn) ?? Chords)));

    public double Seconds => Beats * 60 / Tempo + (Loops ? 0 : Tail);

    private double Beats => Loops ? Sections.Sum(section => section.Beats) : Tracks.Max(track => track.Beats);

    /// <exception cref="InvalidDataException">The text is no score; the message names <paramref name="source"/>.</exception>
    public static Score Parse(string json, string source)
    {
        try
        {
            var score = JsonSerializer.Deserialize<Score>(json, Format);
            var playable = score is { Tempo: > 0, Peak: > 0 and <= 1, Tracks.Length: > 0 }
                && score.Tracks.All(track => track.Step > 0 && track.Play(score).Any());
            return playable ? score! : throw new InvalidDataException("A score needs notes, a positive tempo and a peak of at most 1.");
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            throw new InvalidDataException($"{source}: {error.Message}", error);
        }
    }

    internal static string[] Words(string text) => text.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries);
}
