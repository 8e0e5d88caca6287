/*
 * Draws one star and reacts as its fill changes. SetFill compares the new fill with the old, asks
 * for a sound as the star leaves 0, and calls LightUp as it reaches 1. The three Can flags decide
 * which particles, currency effect and sounds go with that, so the owner must set them before it
 * calls SetFill.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>One star of a row. It fills from the left and lights up once it is full.</summary>
public sealed class CompetitionStar : Component
{
    private const float DURATION_HIGHLIGHT = 0.15f;
    private const float SeeThroughAlpha = 0.4f;

    private Image fill = null!;
    private Image glow = null!;
    private Node seeThrough = null!;
    private ParticleEmitter burst = null!;

    public bool CanSpawnStarParticleEffect { get; set; }

    public bool CanSpawnLevelupEffect { get; set; }

    public bool CanPlaySounds { get; set; }

    /// <summary>An earlier result has reached this star, so it adds nothing to the player's level.</summary>
    public bool IsStarSeeThrough => seeThrough.Active;

    public float Fill => fill.FillAmount;

    public static Node Build(out CompetitionStar star, float size)
    {
        star = new CompetitionStar();
        var node = Kit.Layers(
            Kit.Icon(Picture.Load("art/results/star-glow"), size * 1.25f).Hidden().Bind(out star.glow),
            Kit.Icon(Picture.Load("art/results/star-empty"), size),
            Kit.Icon(Icons.GoldStar, size, Theme.White.WithAlpha(SeeThroughAlpha)).Hidden().As(out star.seeThrough),
            Kit.Icon(Icons.GoldStar, size).Bind(out star.fill),
            Kit.Sparkles().Bind(out star.burst));
        star.fill.FillAmount = 0;
        return node.Named("Star").Square(size).With(star);
    }

    /// <summary>
    /// Goes one way: emptying the star does not undo it.
    /// </summary>
    public void SetSeeThrough() => seeThrough.Active = true;

    public void SetFill(float ratio)
    {
        var previous = Fill;
        // Takes values outside 0 to 1: 2.5 gives a full star, -1.5 an empty one. Near-full values
        // snap to exactly 1, which the == 1 tests below rely on.
        fill.FillAmount = ratio > 1 - Maths.Tolerance ? 1 : Maths.Clamp01(ratio);
        glow.Node.Active = Fill == 1;
        // A jump from 0 to 1 passes this test and the next, so it asks for both sounds.
        if (previous == 0 && Fill > 0)
        {
            Play(Sound.CompetitionsRewardsStarFillUp);
        }

        // Further calls at 1 do not repeat the effects; emptying the star arms them again.
        if (previous < 1 && Fill == 1)
        {
            LightUp();
        }
    }

    private void LightUp()
    {
        if (CanSpawnStarParticleEffect)
        {
            burst.Burst(14);
            Tween.Value(Node, 1.4f, 1, 0.3f, scale => Node.Scale = new Vector2(scale)).Eased(Ease.OutBack);
        }

        if (CanSpawnLevelupEffect && !IsStarSeeThrough)
        {
            CurrencyEffect.CreateEffect(RewardType.LevelupStars, Node);
        }

        Play(Sound.CompetitionsRewardsStarExplosion);
        glow.Alpha = 0;
        glow.FadeTo(1, DURATION_HIGHLIGHT);
    }

    private void Play(Sound sound)
    {
        if (CanPlaySounds)
        {
            SoundManager.Instance.Play(sound);
        }
    }
}
