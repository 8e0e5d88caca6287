/*
 * Plays one clip on a pooled node, using a delayed tween to hand the node back to its pool. A
 * scene change swaps that wait for a fade with the same ending.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A pooled source that plays one clip and returns itself. It fades out when the scene changes.</summary>
public sealed class SoundFx : SingleTweenEffect
{
    private const float ReleaseMargin = 0.1f;
    private const float FadeTime = 0.5f;

    public AudioSource AudioSource { get; } = new();

    public void Play(AudioClip clip, float volume, float pitch)
    {
        AudioSource.Clip = clip;
        AudioSource.Volume = volume;
        AudioSource.Pitch = pitch;
        AudioSource.Play();
        // Pitch changes the duration: a 1 s clip at pitch 0.5 lasts 2 s and is released after 2.1
        // s.
        Play(Tween.Delay(Node, clip.Length / AudioSource.Pitch + ReleaseMargin, Release));
    }

    protected override void OnEnable() => this.Listen(EventManager.OnBeginLoadScene, _ => FadeOut());

    protected override void OnDisable()
    {
        Cancel();
        AudioSource.Stop();
    }

    private void FadeOut()
    {
        // A source that has already gone quiet needs no fade.
        if (AudioSource.IsPlaying)
        {
            Play(Tween.Value(Node, AudioSource.Volume, 0, FadeTime, volume => AudioSource.Volume = volume)).Then(Release);
        }
    }

    private void Release() => Node.Get<PooledObject>()!.Pool.ReturnObject(Node);
}
