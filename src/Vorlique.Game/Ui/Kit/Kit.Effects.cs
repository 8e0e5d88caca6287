/*
 * Builds ornaments out of particle emitters and one looping animation. Each call gives a new node
 * with its own component, which the caller places in a layout. Twinkles emits by itself at the
 * given rate, while Sparkles and Confetti are set off through Burst on their emitter. Rays instead
 * turns a tinted icon with an Animator.
 */
namespace Vorlique.Game.Ui;

public static partial class Kit
{
    private static Picture Sparkle => Picture.Load("art/effects/sparkle");

    /// <summary>Glints that twinkle all over its rectangle.</summary>
    public static Node Twinkles(float rate = 8) => new Node("Twinkles").With(new ParticleEmitter(Sparkle)
    {
        Emitting = true,
        Rate = rate,
        Speed = (0, 30),
        Spin = 60,
        Colors = [Theme.Gold, Theme.White, Theme.PaleGold],
    });

    /// <summary>Glints that fly apart on <see cref="ParticleEmitter.Burst"/>.</summary>
    public static Node Sparkles() => new Node("Sparkles").With(new ParticleEmitter(Sparkle)
    {
        Speed = (300, 900),
        Drag = 3,
        Colors = [Theme.Gold, Theme.White, Theme.Gold, Theme.Blush],
    });

    /// <summary>Confetti that is thrown upward on <see cref="ParticleEmitter.Burst"/>.</summary>
    public static Node Confetti() => new Node("Confetti").With(new ParticleEmitter(Picture.Load("art/effects/confetti"), Sparkle)
    {
        Life = (1.4f, 2.4f),
        Speed = (600, 1800),
        Direction = (30, 150),
        Gravity = new Vector2(0, -1100),
        Spin = 540,
        Size = (28, 48),
        Colors = [Theme.Rose, Theme.Lilac, Theme.Gold, Theme.Mint, Theme.Blush],
    });

    /// <summary>Slowly turning rays, to put behind a prize.</summary>
    public static Node Rays(float size, Color? color = null)
    {
        var rays = Icon(Picture.Load("art/effects/rays"), size, color ?? Theme.Gold).Named("Rays");
        // The clip's length and its last key must both be 24, and the angle a full turn: at 6
        // seconds it is -90, and at 24 it is -360, which looks the same as 0, so the loop has no
        // visible jump.
        var turn = new Clip("Turn", 24) { Loops = true }.Track(angle => rays.Rotation = angle, Curve.Linear((0, 0), (24, -360)));
        return rays.With(new Animator(turn) { Initial = turn.Name });
    }
}
