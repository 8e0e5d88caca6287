using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A sound: its clip, and the ranges from which each play draws its volume and pitch.</summary>
public sealed record SoundSO(Sound Sound, AudioClip AudioClip)
{
    public FloatMinMax Volume { get; init; } = new(1, 1);

    public FloatMinMax Pitch { get; init; } = new(1, 1);

    public void Play() => SoundManager.Instance.Play(Sound);
}

/// <summary>A sound's ranges, to be changed for one play.</summary>
public sealed class SoundSettings(SoundSO sound)
{
    public FloatMinMax Volume { get; set; } = sound.Volume;

    public FloatMinMax Pitch { get; set; } = sound.Pitch;
}
