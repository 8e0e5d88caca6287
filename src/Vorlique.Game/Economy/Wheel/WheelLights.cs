/*
 * Sets a ring of bulbs and spark emitters round the wheel's rim and animates them. Build fills
 * both lists, so it comes first and runs once; OnFrame then dims or lights the bulbs by the game
 * clock and Spinning, while Celebrate fires the emitters in turn.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The bulbs on the wheel's rim: they blink at rest, chase during a spin, and go off one by one at a win.</summary>
public sealed class WheelLights : Component
{
    private const float Radius = 464;

    private readonly List<Node> bulbs = [];
    private readonly List<ParticleEmitter> winParticles = [];

    public bool Spinning { get; set; }

    public Node Build()
    {
        var ring = new Node("Lights").With(this);
        for (var index = 0; index < WheelMotion.SegmentCount; index++)
        {
            // Angles run clockwise from the top, hence sine for x. The half step puts bulbs on
            // slice boundaries, the first at 11.25 degrees.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians((index + 0.5f) * WheelMotion.SegmentAngle));
            bulbs.Add(ring.AddChild(Kit.Icon(EconomyArt.Load("wheel/bulb"), 72).CenteredOn(Anchor.Center, Radius * sin, Radius * cos)));
            ring.AddChild(Kit.Sparkles().CenteredOn(Anchor.Center, Radius * sin, Radius * cos).Bind(out ParticleEmitter sparkles));
            sparkles.Speed = (120, 420);
            winParticles.Add(sparkles);
        }

        return ring;
    }

    /// <summary>Goes round once, from the arrow.</summary>
    public IEnumerable<Wait> Celebrate()
    {
        SoundManager.Instance.Play(Sound.WheelLightsExplosion);
        foreach (var sparkles in winParticles)
        {
            sparkles.Burst(8);
            yield return Wait.Seconds(0.1f);
        }
    }

    protected override void OnFrame()
    {
        // A spin lights every fourth bulb and moves on 14 times a second: step 5 lights bulbs 1,
        // 5, 9 and 13. At rest, odd and even bulbs alternate.
        var (step, spacing) = Spinning ? ((int)(Clock.GameTime * 14), 4) : ((int)(Clock.GameTime * 1.5), 2);
        for (var index = 0; index < bulbs.Count; index++)
        {
            bulbs[index].Opacity = index % spacing == step % spacing ? 1 : 0.45f;
        }
    }
}
