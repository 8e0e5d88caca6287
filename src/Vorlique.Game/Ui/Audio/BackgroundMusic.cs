/*
 * Chooses music by scene and crossfades between two decks. A scene about to load, or a change of
 * the music setting, leads to Play, which draws one of the current pieces, or null when music is
 * off, and hands it to SetCurrentMusic. There the playing deck fades out and swaps places with the
 * idle one, which starts the new clip at once. The pieces stay remembered while music is off.
 */
using Vorlique.Game.Core;
using static Vorlique.Game.Core.SceneNames;

namespace Vorlique.Game.Ui;

/// <summary>Plays a piece for each scene. Two sources take turns: one piece fades while the next begins, bridged by a sting.</summary>
public sealed class BackgroundMusic : MonoSingleton<BackgroundMusic>
{
    public const float Volume = 0.4f;

    private const float FadeVolumeOverTime = 0.5f;
    private const float SilenceAtStart = 1;

    private readonly AudioSource transition = new() { Clip = AudioClip.Load("MusicMavetteTransition"), Volume = Volume };
    private Deck current = new();
    private Deck idle = new();
    /// <summary>
    /// Begins with the loading scene's list, so that Play has something to draw from before any
    /// scene has been announced.
    /// </summary>
    private string[] pieces = PiecesOf(LOADING_SCENE_NAME)!;

    /// <summary>The piece that is playing, if any.</summary>
    public AudioClip? CurrentClip => current.Source.Clip;

    /// <summary>Lets the music fall silent before a relaunch.</summary>
    public static void Dispose() => instance?.SetCurrentMusic(null);

    public void SetCurrentMusic(AudioClip? next)
    {
        // Drawing the clip that is already playing leaves it running, without a restart or a
        // sting. Null while nothing plays also ends here.
        if (next == CurrentClip)
        {
            return;
        }

        if (CurrentClip is not null)
        {
            // The swap must come between the fade and the start: the old clip fades on the deck
            // that is now idle, while CurrentClip already speaks for the other.
            current.FadeOut();
            (current, idle) = (idle, current);
            if (next is not null)
            {
                // The sting begins halfway through the fade, 0.25 s from now with a fade of 0.5 s.
                // Fading to silence has none.
                transition.PlayScheduled(Audio.Time + FadeVolumeOverTime / 2);
            }
        }

        current.Start(next);
    }

    protected override void OnEnable()
    {
        EventManager.OnBeginLoadScene.SubscribeForGood(PlayFor);
        this.Listen(Settings.OnSettingChanged, OnSettingChanged);

        // Most starts are over before the first piece could be heard, and are faster without synthesising it.
        Tween.Delay(Node, SilenceAtStart, () =>
        {
            // A scene loaded within the first second may have started a piece already, and a
            // second draw could replace it.
            if (CurrentClip is null)
            {
                Play();
            }
        });
    }

    protected override void OnDisable() => EventManager.OnBeginLoadScene.Unsubscribe(PlayFor);

    /// <summary>The clips from which a scene draws. Null for a scene that keeps whatever is playing.</summary>
    private static string[]? PiecesOf(string sceneName) => sceneName switch
    {
        LOADING_SCENE_NAME => ["MusicIntro"],
        DRESSUP_SCENE_NAME or ROOM_SCENE_NAME or TUTORIAL_SCENE_NAME => ["MusicShop1", "MusicShop2", "MusicShop3"],
        COMPETITIONENTER_SCENE_NAME or COMPETITION_IN_PROGRESS_SCENE_NAME => ["MusicCompetition1", "MusicCompetition2"],
        COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME or COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME => ["MusicCompetitionRewards"],
        VOTE_SCENE_NAME => ["MusicMavetteVoting", "MusicMavetteVoting2"],
        COMPETITIONMAP_SCENE_NAME or WHEEL_OF_FORTUNE_SCENE_NAME => ["MusicMap1", "MusicMap2"],
        COMPETITIONTRENDS_SCENE_NAME or COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME => ["MusicMavetteGameplay"],
        COMPETITIONTOPS_SCENE_NAME => ["MusicMavetteCompetition"],
        GUILD_SCENE_NAME => ["MusicShop3"],
        _ => null,
    };

    private void OnSettingChanged(Setting setting, bool state)
    {
        if (setting == Setting.Music)
        {
            Play();
        }
    }

    private void PlayFor(string sceneName)
    {
        if (PiecesOf(sceneName) is { } itsOwn)
        {
            pieces = itsOwn;
            Play();
        }
    }

    private void Play() => SetCurrentMusic(Settings.GetSettingState(Setting.Music) ? AudioClip.Load(Dice.Pick(pieces)) : null);

    private sealed class Deck
    {
        private int fade;

        public AudioSource Source { get; } = new() { Loop = true };

        public void Start(AudioClip? clip)
        {
            // Two changes within half a second bring back a deck that is still fading. Left
            // running, that fade would pull down the new clip's volume and then stop it.
            Tween.Cancel(fade);
            Source.Clip = clip;
            Source.Volume = Volume;
            Source.Play();
        }

        /// <summary>
        /// Fades from the present volume, then stops the source. The clip stays set until the
        /// deck's next Start.
        /// </summary>
        public void FadeOut() =>
            fade = Tween.Value(null, Source.Volume, 0, FadeVolumeOverTime, volume => Source.Volume = volume).Then(Source.Stop);
    }
}
