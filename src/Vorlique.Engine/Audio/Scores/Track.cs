namespace Vorlique.Engine;

/// <summary>One instrument's line in a <see cref="Score"/>: a row of evenly spaced steps.</summary>
public sealed record Track
{
    internal const int BeatsPerBar = 4;

    public required Instrument Instrument { get; init; }

    /// <summary>Steps separated by spaces, in as many lines as reads well.</summary>
    public required string[] Notes { get; init; }

    /// <summary>Beats from one step to the next.</summary>
    public double Step { get; init; } = 0.5;

    /// <summary>The octave of the chord's root, for steps that name chord tones.</summary>
    public int Octave { get; init; } = 4;

    public float Gain { get; init; } = 1;

    /// <summary>From -1 (left) to 1 (right).</summary>
    public float Pan { get; init; }

    internal double Beats => Steps.Length * Step;

    private string[] Steps => Words(string.Join(' ', Notes));

    internal static string[] Words(string text) => text.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries);

    internal IEnumerable<Note> Play(Score score)
    {
        var steps = Steps;
        var chords = Words(score.Chords);
        var count = score.Loops ? (int)Math.Round(score.Beats / Step) : steps.Length;
        for (var i = 0; i < count; i++)
        {
            var step = steps[i % steps.Length];
            if (step is "." or "-")
            {
                continue;
            }

            var held = 1 + steps.Skip(i % steps.Length + 1).TakeWhile(next => next == "-").Count();
            var beat = i * Step;
            var chord = score.Loops ? chords[(int)(beat / BeatsPerBar + 1e-6)] : null;
            var swing = Math.Abs(beat % 1 - 0.5) < 1e-6 ? score.Swing / 2 : 0;
            foreach (var tone in step.Split('+'))
            {
                var glide = tone.Split('>').Select(name => Pitch.Frequency(name, chord, Octave)).ToArray();
                yield return new Note((beat + swing) * 60 / score.Tempo, held * Step * 60 / score.Tempo, glide[0], glide[^1]);
            }
        }
    }
}

/// <summary>A note in seconds and hertz, gliding from one frequency to another.</summary>
internal readonly record struct Note(double Start, double Duration, double From, double To);
