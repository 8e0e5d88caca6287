/*
 * Turns sound ids and names into clips and plays them on pooled SoundFx nodes. Every route ends in
 * PlayAudioClip, which drops null clips and anything asked for while audio is paused. Playing by
 * id can vary the pitch, whereas playing by name can soften the volume. The pool is initialized in
 * OnWake, which also sets Instance, so the node must be awake before anything is played.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Plays sound effects by id or by clip name for the whole run. Unknown ones are silent.</summary>
public sealed class SoundManager : Component
{
    private const int PoolSize = 8;

    // The clips are balanced against each other; only those that repeat quickly are softened or varied.
    private static readonly HashSet<Sound> SoftenedByName = [Sound.Swipe, Sound.Swoosh];
    private static readonly HashSet<Sound> VariedInPitch = [Sound.UIButton, Sound.CardClick, Sound.VotingMavetteClick];

    /// <summary>
    /// Holds each enum name as it stands, plus other spellings that lead to the same ids.
    /// </summary>
    private static readonly Dictionary<string, Sound> NameToSound = new(Enum.GetValues<Sound>().ToDictionary(sound => sound.ToString()))
    {
        ["swipe"] = Sound.Swipe,
        ["swoosh"] = Sound.Swoosh,
        ["card_click"] = Sound.CardClick,
        ["card_swipe"] = Sound.CardSwipe,
        ["level_up_bar"] = Sound.LevelUpBar,
        ["EnvelopePlaced"] = Sound.DailyRewardEnvelopePlaced,
        ["EnvelopeUnpick"] = Sound.DailyRewardEnvelopeUnpick,
        ["LootboxSlideInOut"] = Sound.DailyRewardLootBoxSlideInOut,
        ["Mavette_Voting completed"] = Sound.VotingMavetteCompleted,
        ["Mavette_Voting timer count click"] = Sound.VotingMavetteTimerCountClick,
        ["Mavette_Vote timer end notification"] = Sound.VotingMavetteTimerEndNotification,
    };

    private readonly ObjectPool soundPool = new(() => new Node("SoundFx").With(new SoundFx()), PoolSize);

    public static SoundManager Instance
    {
        // Throws until OnWake has run, rather than handing out null.
        get => field ?? throw new InvalidOperationException("The game has not been started.");
        private set;
    }

    public static Node Build()
    {
        var manager = new SoundManager();
        // The pool shares the manager's node, under which Stop looks for playing effects.
        return new Node(nameof(SoundManager)).With(manager.soundPool).With(manager);
    }

    /// <summary>The sound of an id: the clip of the same name.</summary>
    public SoundSO? Get(Sound sound) => AudioClip.Load(sound.ToString()) is { } clip
        ? new SoundSO(sound, clip) { Pitch = VariedInPitch.Contains(sound) ? new(0.99f, 1.01f) : new(1, 1) }
        : null;

    public void Play(Sound soundType, SoundSettings? soundOverrideSettings = null)
    {
        if (Get(soundType) is { } sound)
        {
            Play(sound, soundOverrideSettings);
        }
    }

    public void Play(SoundSO soundSo, SoundSettings? soundOverrideSettings = null)
    {
        // The id must have a clip of its own name, even though the clip played is the one given.
        if (Get(soundSo.Sound) is not null)
        {
            // Given settings replace both ranges; otherwise the sound's own apply.
            var ranges = soundOverrideSettings ?? new SoundSettings(soundSo);
            PlayAudioClip(soundSo.AudioClip, Draw(ranges.Volume), Draw(ranges.Pitch));
        }
    }

    public void PlaySound(string soundName)
    {
        // An unknown name yields the enum's zero value. Pitch stays at 1 here, even for ids that
        // vary when played by id.
        var sound = NameToSound.GetValueOrDefault(soundName);
        PlayAudioClip(Get(sound)?.AudioClip, SoftenedByName.Contains(sound) ? 0.5f : 1, 1);
    }

    public void PlayAudioClip(AudioClip? clip, float volume, float pitch)
    {
        // A sound started while all audio is paused would be heard, out of place, when it is switched on again.
        if (clip is not null && !Audio.Paused)
        {
            soundPool.GetObject().Get<SoundFx>()!.Play(clip, volume, pitch);
        }
    }

    public void StopSound(string soundName) => Stop(NameToSound.GetValueOrDefault(soundName));

    public void Stop(Sound sound)
    {
        // Goes by clip name, so it ends every match found, however it was started, and returns its
        // node to the pool ahead of time.
        foreach (var playing in Node.FindAll<SoundFx>().Where(effect => effect.AudioSource.Clip?.Name == sound.ToString()))
        {
            soundPool.ReturnObject(playing.Node);
        }
    }

    protected override void OnWake()
    {
        Instance = this;
        soundPool.Initialize();
    }

    /// <summary>
    /// A range of one value, such as 1 to 1, is returned as it is without a random draw.
    /// </summary>
    private static float Draw(FloatMinMax range) => range.Min == range.Max ? range.Min : Dice.Range(range.Min, range.Max);
}
