namespace Vorlique.Engine;

/// <summary>Reads note names ("F#4", "Bb5") and chord tones ("1" to "9", "a" to "h").</summary>
internal static class Pitch
{
    private const string Letters = "C.D.EF.G.A.B";

    /// <summary>Four tones for each kind of chord, so that one pattern fits them all.</summary>
    private static readonly Dictionary<string, int[]> ChordTones = new()
    {
        [""] = [0, 4, 7, 12],
        ["m"] = [0, 3, 7, 12],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["7sus"] = [0, 5, 7, 10],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["add9"] = [0, 4, 7, 14],
    };

    public static double Frequency(string name, string? chord, int octave)
    {
        var semitones = (name, chord) switch
        {
            ([>= '1' and <= '9'], not null) => FromRoot(name[0] - '1', chord, octave),
            ([>= 'a' and <= 'h'], not null) => FromC(name[0] - 'a', chord, octave),
            _ => OfNote(name),
        };
        return 440 * Math.Pow(2, (semitones - OfNote("A4")) / 12.0);
    }

    private static int OfNote(string name) =>
        SplitRoot(name) is (var root, [>= '0' and <= '9' and var octave])
            ? root + 12 * (octave - '0')
            : throw new InvalidDataException($"\"{name}\" is not a note.");

    private static int FromRoot(int index, string chord, int octave)
    {
        var (root, tones) = Chord(chord);

        // Roots from G up drop an octave, which keeps successive chords close together.
        return (root >= 7 ? root - 12 : root) + tones[index % tones.Length] + 12 * (octave + index / tones.Length);
    }

    /// <summary>Whatever the root, the tones lie in the same octave, so each voice moves by a step or stays.</summary>
    private static int FromC(int index, string chord, int octave)
    {
        var (root, tones) = Chord(chord);
        var voices = tones.Select(tone => (root + tone + 12) % 12).Distinct().Order().ToArray();
        return voices[index % voices.Length] + 12 * (octave + index / voices.Length);
    }

    private static (int Root, int[] Tones) Chord(string name)
    {
        var (root, kind) = SplitRoot(name);
        return (root, ChordTones.GetValueOrDefault(kind) ?? throw new InvalidDataException($"\"{name}\" is not a chord."));
    }

    private static (int Root, string Suffix) SplitRoot(string name)
    {
        var root = name is [>= 'A' and <= 'G', ..]
            ? Letters.IndexOf(name[0])
            : throw new InvalidDataException($"\"{name}\" does not begin with a note letter.");
        return name switch
        {
            [_, '#', ..] => (root + 1, name[2..]),
            [_, 'b', ..] => (root - 1, name[2..]),
            _ => (root, name[1..]),
        };
    }
}
