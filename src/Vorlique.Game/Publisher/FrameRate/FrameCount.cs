namespace Vorlique.Game.Publisher;

/// <summary>A number of frames and the time that they took.</summary>
internal readonly record struct FrameCount(long Frames, double Seconds)
{
    public double Rate => Frames == 0 ? 0 : Frames / Seconds;

    public int RoundedRate => (int)Math.Round(Rate);

    public FrameCount Plus(double frameSeconds) => new(Frames + 1, Seconds + frameSeconds);
}
