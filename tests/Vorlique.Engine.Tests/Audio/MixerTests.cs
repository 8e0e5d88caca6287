/*
 * Listens to the mixer by pulling samples from it, with no sound device. Play starts the shared
 * one-second tone, and Hear mixes a stretch of it and moves the audio clock on by the same time,
 * so the tests advance only as far as they listen. The last tests turn to scores: how their
 * mistakes are reported and how the short notation expands.
 */
namespace Vorlique.Engine.Tests;

public sealed class MixerTests : IDisposable
{
    private readonly Mixer mixer = new();
    /// <summary>
    /// One note of 0.8 seconds and a tail of 0.2 make a clip of one second, and A3 is 220 Hz; the
    /// timings and frequencies below rest on both.
    /// </summary>
    private readonly AudioClip tone = new("tone", new Score
    {
        Peak = 0.7f,
        Room = 0,
        Tail = 0.2,
        Tracks = [new Track { Instrument = Instrument.Flute, Step = 0.8, Notes = ["A3"] }],
    });

    public MixerTests()
    {
        // Waits until the tone is rendered, so that no test hears silence merely because the
        // samples are late.
        tone.Samples.Wait();
        Audio.Output = mixer;
    }

    /// <summary>
    /// Audio is static, so its settings would carry over into the next test if they were not put
    /// back.
    /// </summary>
    public void Dispose()
    {
        Audio.Output = null;
        Audio.Paused = false;
        Audio.ListenerVolume = 1;
    }

    [Theory]
    [InlineData(1, 220)]
    [InlineData(2, 440)]
    public void PitchSetsFrequencyAndLength(float pitch, int hertz)
    {
        var source = Play(pitch);
        var heard = Hear(0.25);
        var cycles = heard.Zip(heard.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0);

        // Counting upward zero crossings gives the cycles in a quarter of a second: 55 at 220 Hz,
        // times 4. The tolerance of 8 Hz allows for two cycles cut off at the edges.
        Assert.InRange(cycles * 4, hertz - 8, hertz + 8);
        // This stops 0.01 seconds before the end: at pitch 2 the clip lasts 0.5 seconds, and 0.25
        // + 0.24 have been heard. The next 0.02 cross the end.
        Hear(1 / pitch - 0.26);
        Assert.True(source.IsPlaying);
        Hear(0.02);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, Hear(0.2).Max());
    }

    [Fact]
    public void ScheduledLoopWaitsForItsTimeAndThenRepeats()
    {
        var source = new AudioSource { Clip = tone, Loop = true };
        source.PlayScheduled(Audio.Time + 0.25);

        Assert.Equal(0, Hear(0.25).Max());
        // Two successive seconds can match sample for sample because the loop is exactly one
        // second long.
        Assert.Equal(Hear(1), Hear(1));
        Assert.True(source.IsPlaying);
        Assert.True(Hear(0.1).Max() > 0.5f);
    }

    [Fact]
    public void PauseHoldsThePlaceWhileListenerVolumeOnlyMutes()
    {
        var source = Play();
        Audio.Paused = true;
        // Two seconds exceed the clip's length, so a source that ran on during the pause would
        // have finished.
        Assert.Equal(0, Hear(2).Max());
        Audio.Paused = false;
        Assert.True(source.IsPlaying);
        Assert.True(Hear(0.1).Max() > 0.5f);

        Audio.ListenerVolume = 0;
        // Leaves a moment for the volume to fall before complete silence is demanded.
        Hear(0.02);
        Assert.Equal(0, Hear(1).Max());
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void StoppingDoesNotClickAndACrowdDoesNotClip()
    {
        var source = Play();
        // After 0.101 seconds the 220 Hz wave is about 22.2 cycles in, away from a zero crossing.
        // A hard cut there would make a jump, which the check for more than 0.2 confirms.
        var before = Hear(0.101);
        mixer.Suspended = true;
        var hidden = Hear(0.05);
        mixer.Suspended = false;
        var back = Hear(0.1);
        source.Stop();
        float[] heard = [.. before, .. hidden, .. back, .. Hear(0.1)];

        Assert.True(Math.Abs(before[^1]) > 0.2f && Math.Abs(back[^1]) > 0.2f);
        Assert.Equal(0, hidden[^1]);
        // The stretches are joined first, so the largest step between neighbouring samples also
        // covers the seams where sound is suspended, resumed and stopped.
        Assert.InRange(heard.Zip(heard.Skip(1), (a, b) => Math.Abs(a - b)).Max(), 0, 0.06f);
        Assert.Equal(0, heard[^1]);

        // ToList forces the lazy query to run and start the sources. Twenty peaks of 0.7 would add
        // up to 14, far above full scale.
        _ = Enumerable.Range(0, 20).Select(_ => Play()).ToList();
        Assert.InRange(Hear(0.2).Max(Math.Abs), 0.9f, 0.999f);
    }

    /// <summary>
    /// The rows have no tracks, an unknown instrument, an unknown note and an unknown chord.
    /// </summary>
    [Theory]
    [InlineData("""{ "tracks": [] }""")]
    [InlineData("""{ "tracks": [{ "instrument": "kazoo", "notes": ["C4"] }] }""")]
    [InlineData("""{ "tracks": [{ "instrument": "bell", "notes": ["H4"] }] }""")]
    [InlineData("""{ "chords": "Cdim", "tracks": [{ "instrument": "bell", "notes": ["1"] }] }""")]
    public void MistakeInAScoreNamesItsFile(string json) =>
        Assert.StartsWith("Chime.json: ", Assert.Throws<InvalidDataException>(() => Score.Parse(json, "Chime.json")).Message);

    [Fact]
    public void AFormIsPlayedAsIfItWereWrittenOut()
    {
        // With step 2 a bar takes two notes. A gives "C4 -" and, as % repeats the pattern under
        // the next chord, "F4 -". A' has its own notes, "C4 E4" and "A4+C5 D5", the last over G7.
        // B plays the first pattern over Am7, "A3 -", and is alone in having the drum.
        var compact = Read("""
            {
              "form": "A A' B", "chords": "C F,G7", "chordsIn": { "B": "Am7" },
              "tracks": [
                { "instrument": "flute", "step": 2, "notes": ["1 - | %"], "notesIn": { "A'": ["a b | c+d e"] } },
                { "instrument": "drum", "step": 4, "notesIn": { "B": ["C3"] } }
              ]
            }
            """);
        var written = Read("""
            {
              "chords": "C G C G Am",
              "tracks": [
                { "instrument": "flute", "step": 2, "notes": ["C4 - F4 - C4 E4 A4+C5 D5 A3 -"] },
                { "instrument": "drum", "step": 4, "notes": [". . . . C3"] }
              ]
            }
            """);

        Assert.Equal(written, compact);

        static short[] Read(string json) => Synthesiser.Render(Score.Parse(json, "Piece.json"));
    }

    private AudioSource Play(float pitch = 1)
    {
        var source = new AudioSource { Clip = tone, Pitch = pitch };
        source.Play();
        return source;
    }

    private float[] Hear(double seconds)
    {
        var stereo = new float[(int)(seconds * Mixer.SampleRate) * Mixer.Channels];
        mixer.Mix(stereo);
        Audio.Advance(seconds);
        // The samples of the channels are interleaved, so this keeps the first channel.
        return [.. stereo.Where((_, index) => index % Mixer.Channels == 0)];
    }
}
