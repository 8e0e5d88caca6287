using System.Collections.ObjectModel;

namespace Vorlique.Engine;

/// <summary>One instrument's line in a <see cref="Score"/>: a row of evenly spaced steps.</summary>
public sealed record Track
{
    public required Instrument Instrument { get; init; }

    /// <summary>Steps separated by spaces, in as many lines as reads well.</summary>
    public string[] Notes { get; init; } = ["."];

    /// <summary>The notes of the sections that differ.</summary>
    public IReadOnlyDictionary<string, string[]> NotesIn { get; init; } = ReadOnlyDictionary<string, string[]>.Empty;

    /// <summary>Beats from one step to the next.</summary>
    public double Step { get; init; } = 0.5;

    /// <summary>The octave of the chord's root, for steps that name chord tones.</summary>
    public int Octave { get; init; } = 4;

    public float Gain { get; init; } = 1;

    /// <summary>From -1 (left) to 1 (right).</summary>
    public float Pan { get; init; }

    internal double Beats => StepsIn("").Count * Step;

    /// <summary>The steps written for a section, which repeat until it ends.</summary>
    public List<string> StepsIn(string section)
    {
        var bar = (int)Math.Round(Section.BeatsPerBar / Step);
        var steps = new List<string>();
        foreach (var step in Score.Words(string.Join(' ', Section.Find(section, NotesIn) ?? Notes)))
        {
            steps.AddRange(step != "%" ? [step] : steps.Count >= bar ? steps[^bar..] : throw new InvalidDataException("\"%\" follows no whole bar."));
        }

        return steps is [] ? ["."] : steps;
    }

    public IEnumerable<Note> Play(Score score)
    {
        var start = 0.0;
        foreach (var section in score.Sections)
        {
            foreach (var note in Play(section, score, start))
            {
                yield return note;
            }

            start += section.Beats;
        }
    }

    private IEnumerable<Note> Play(Section section, Score score, double start)
    {
        var steps = StepsIn(section.Name);
        var count = score.Loops ? (int)Math.Round(section.Beats / Step) : steps.Count;
        for (var i = 0; i < count; i++)
        {
            var step = steps[i % steps.Count];
            if (step is "." or "-")
            {
                continue;
            }

            var held = 1 + steps.Skip(i % steps.Count + 1).TakeWhile(next => next == "-").Count();
            var beat = i * Step;
            var chord = section.ChordAt(beat);
            var swing = Math.Abs(beat % 1 - 0.5) < 1e-6 ? score.Swing / 2 : 0;
            foreach (var tone in step.Split('+'))
            {
                var glide = tone.Split('>').Select(name => Pitch.Frequency(name, chord, Octave)).ToArray();
                yield return new Note((start + beat + swing) * 60 / score.Tempo, held * Step * 60 / score.Tempo, glide[0], glide[^1]);
            }
        }
    }
}

/// <summary>A note in seconds and hertz, gliding from one frequency to another.</summary>
public readonly record struct Note(double Start, double Duration, double From, double To);
