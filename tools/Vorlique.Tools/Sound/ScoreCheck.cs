/*
 * Renders one score and measures it, then lists what breaks the rules for its kind. A score that
 * loops is a piece, judged by length, repetition, balance, loudness and notation; any other is an
 * effect, judged by its notes. The constructor does all the work, so a finished check can be
 * printed, compared or written as a wave without rendering again.
 */
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>What can be told of a score without hearing it.</summary>
internal sealed class ScoreCheck
{
    /// <summary>
    /// The column widths match those in ToString, so the two must change together.
    /// </summary>
    public const string Heading = "                                          seconds     LUFS  >1 kHz <150 Hz  4 bars heard";

    private const int BeatsPerBar = 4;
    private const int PhraseBars = 4;

    /// <summary>That of every piece, so that no scene is louder than another.</summary>
    private const double PieceLoudness = -17;

    private readonly Score score;

    public ScoreCheck(string file)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        try
        {
            score = Score.Parse(File.ReadAllText(file), file);
            // Scales the 16-bit samples to about -1 to 1, the range that the measurements and the
            // wave writer work with.
            Samples = Array.ConvertAll(Synthesiser.Render(score), sample => sample / (float)short.MaxValue);
        }
        catch (InvalidDataException error)
        {
            // The inner exception's message is preferred where there is one. As a PlayException,
            // the failure ends the run with a printed line that names the score file.
            throw new PlayException($"{file}: {(error.InnerException ?? error).Message}");
        }

        var spectrum = new Spectrum(Samples);
        (Bright, Low) = (100 * spectrum.Between(1000, double.MaxValue), 100 * spectrum.Between(0, 150));
        // The prefix is needed because the property Loudness hides the class of that name here.
        Loudness = score.Loops ? Tools.Loudness.Mean(Samples) : Tools.Loudness.Loudest(Samples);
        Repeats = score.Loops ? MostRepeated() : 0;
        // Must stay last: the fault methods read the loudness, the shares and the repeats set
        // above. The spread runs the iterators at once, so the list is complete when the
        // constructor returns.
        Faults = [.. score.Loops ? PieceFaults() : EffectFaults()];
    }

    public string Name { get; }

    public bool IsPiece => score.Loops;

    /// <summary>Interleaved stereo.</summary>
    public float[] Samples { get; }

    /// <summary>Of a whole piece, or of an effect's loudest moment.</summary>
    public double Loudness { get; }

    public List<string> Faults { get; }

    private double Bright { get; }

    private double Low { get; }

    private int Repeats { get; }

    public override string ToString() =>
        Invariant($"{Name,-40}{score.Seconds,9:0.00}{Loudness,9:0.0}{Bright,7:0}%{Low,7:0}%{(score.Loops ? $"{Repeats}×" : ""),14}");

    private static bool IsPitched(Track track) => track.Instrument is not (
        Instrument.Drum or Instrument.Shaker or Instrument.Hat or Instrument.Brush or Instrument.Whoosh);

    /// <summary>An effect is heard over any piece, so it keeps to notes that all their keys have.</summary>
    private IEnumerable<string> EffectFaults() => score.Tracks.Where(IsPitched)
        .SelectMany(track => track.StepsIn(""))
        .Where(step => step.Intersect("#bBF").Any())
        .Select(step => $"plays {step}, though effects keep to C, D, E, G and A");

    /// <summary>
    /// The rules are independent, so one piece can report several faults. Loudness, Bright, Low and
    /// Repeats must be set before this is enumerated.
    /// </summary>
    private IEnumerable<string> PieceFaults()
    {
        if (score.Seconds < 75)
        {
            yield return "lasts less than 75 s";
        }

        if (Repeats > 2)
        {
            yield return "has four bars that are heard more than twice, to the note, in all its pitched tracks";
        }

        if (Bright < 15)
        {
            yield return "has less than 15% of its energy above 1 kHz";
        }

        if (Low > 35)
        {
            yield return "has more than 35% of its energy below 150 Hz, which small speakers leave out";
        }

        if (Math.Abs(Loudness - PieceLoudness) > 1)
        {
            // Turns the missing decibels into a factor for the peak. A piece at -20 LUFS with a
            // peak of 0.5 needs 3 dB more, a factor of 1.41, so the advice is 0.71.
            var peak = score.Peak * Math.Pow(10, (PieceLoudness - Loudness) / 20);
            yield return Invariant($"is not within 1 dB of {PieceLoudness} LUFS: set \"peak\" to {peak:0.00}");
        }

        foreach (var fault in Slips())
        {
            yield return fault;
        }
    }

    /// <summary>Slips of the pen, which the game plays without complaint.</summary>
    private IEnumerable<string> Slips()
    {
        // A part matches each section whose name begins with it: A serves both A1 and A2, while A3
        // is reported if no section starts so.
        foreach (var part in score.Tracks.SelectMany(track => track.NotesIn.Keys).Union(score.ChordsIn.Keys))
        {
            if (!score.Sections.Any(section => section.Name.StartsWith(part, StringComparison.Ordinal)))
            {
                yield return $"writes something for {part}, which its form does not name";
            }
        }

        foreach (var track in score.Tracks)
        {
            // Lines without a bar sign split into a single element and are skipped below, since
            // they make no claim about where bars end.
            var lines = track.NotesIn.Values.Append(track.Notes).Select(notes => string.Join(' ', notes).Split('|'));
            foreach (var bars in lines.Where(bars => bars.Length > 1).SelectMany(bars => bars))
            {
                // A percent sign stands for a whole bar, and any other mark lasts one step: with a
                // step of 0.5, eight marks make 4 beats. The empty text before a leading bar sign
                // counts 0 beats, which fits.
                var beats = bars.Split(' ', StringSplitOptions.RemoveEmptyEntries).Sum(step => step == "%" ? BeatsPerBar : track.Step);
                if (!Fits(beats, BeatsPerBar))
                {
                    yield return Invariant($"{track.Instrument}: \"{bars.Trim()}\" has {beats:0.##} beats");
                }
            }

            foreach (var section in score.Sections.DistinctBy(section => section.Name))
            {
                var beats = track.StepsIn(section.Name).Count * track.Step;
                // A line may be shorter than its section if it fills it a whole number of times.
                // In 16 beats, a line of 8 fits and one of 12 does not.
                if (!Fits(section.Beats, beats))
                {
                    yield return Invariant($"{track.Instrument}: {beats:0.##} beats do not fill the {section.Beats} of {section.Name}");
                }
            }
        }
    }

    /// <summary>
    /// The remainder is the signed distance to the nearest multiple, so 3.95 and 4.05 both fit a
    /// unit of 4. A unit of zero gives NaN, which does not fit.
    /// </summary>
    private static bool Fits(double beats, double unit) => Math.Abs(Math.IEEERemainder(beats, unit)) < 0.1;

    /// <summary>How often the most frequent four bars are heard in a loop, wherever they begin.</summary>
    private int MostRepeated()
    {
        // Files a text for each pitched note under the bar in which it starts; at tempo 120, a
        // note at 2 s is beat 4 and so in bar 1. The tiny addend keeps a start that was rounded
        // down out of the bar before. The track's index is in the text, so the same note in
        // another track counts as different.
        var bars = score.Tracks.Where(IsPitched)
            .SelectMany((track, index) => track.Play(score).Select(note => (index, note, Beat: note.Start * score.Tempo / 60 + 1e-6)))
            .ToLookup(
                each => (int)(each.Beat / BeatsPerBar),
                each => Invariant($"{each.index} {each.Beat % BeatsPerBar:0.00} {each.note.Duration:0.00} {each.note.From:0} {each.note.To:0}"));
        // One chord is counted as one bar, which gives the length of the loop.
        var count = score.Sections.Sum(section => section.Chords.Length);
        // A phrase begins at every bar and wraps round the end of the loop. Eight bars whose
        // halves are equal give 2, which PieceFaults still accepts. A bar without notes adds only
        // its separator, so silent bars equal each other.
        return Enumerable.Range(0, count)
            .CountBy(first => string.Join('|', Enumerable.Range(first, PhraseBars).SelectMany(bar => bars[bar % count].Prepend("|"))))
            .Max(phrase => phrase.Value);
    }
}
