/*
 * Bursts one to five heart icons from the centre of a look, with a sound picked by how many rise.
 * Build makes the heart nodes once, hidden, and PlayAnimation reuses them: it resets them all,
 * then starts the first few one after another. Each heart hides itself when its fade ends, so a
 * finished run needs no clean-up call.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>The hearts that rise over the look a player votes for: one for each step of her voting power.</summary>
public sealed class MavetteHeartAnimations : Component
{
    private const float RiseSeconds = 0.7f;
    private const float SecondsBetweenHearts = 0.08f;

    private static readonly Sound[] Sounds =
        [Sound.VotingHearts1, Sound.VotingHearts2, Sound.VotingHearts3, Sound.VotingHearts4, Sound.VotingHearts5];

    /// <summary>
    /// One heart is built per entry, so this length caps the count in PlayAnimation. Sounds needs
    /// at least as many entries.
    /// </summary>
    private static readonly Vector2[] Destinations = [new(0, 260), new(-140, 150), new(140, 170), new(-90, 380), new(110, 400)];

    private readonly Node[] hearts = [.. Destinations.Select((_, index) => Kit.Icon(Icons.Like, index == 0 ? 200 : 130).Hidden())];

    /// <summary>A layer to lay over a shown look.</summary>
    public static Node Build(out MavetteHeartAnimations animations)
    {
        animations = new MavetteHeartAnimations();
        return new Node("Hearts").Fill().Holding(animations.hearts.Select(heart => heart.CenteredOn(Anchor.Center))).With(animations);
    }

    public void ResetAnimations()
    {
        foreach (var heart in hearts)
        {
            // A fade left over from an earlier run would otherwise hide the heart in the middle of
            // the new one.
            Tween.CancelAll(heart);
            heart.Active = false;
        }
    }

    public void PlayAnimation(int votingPower)
    {
        ResetAnimations();
        // A power of zero or less still gives one heart, and 8 gives five.
        var count = Math.Clamp(votingPower, 1, hearts.Length);
        SoundManager.Instance?.Play(Sounds[count - 1]);
        foreach (var (index, heart) in hearts.Take(count).Index())
        {
            Rise(heart, Destinations[index], index * SecondsBetweenHearts);
        }
    }

    private static void Rise(Node heart, Vector2 destination, float delay)
    {
        (heart.Position, heart.Scale, heart.Opacity, heart.Active) = (Vector2.Zero, Vector2.Zero, 1, true);
        heart.ScaleTo(1, Theme.Quick).Eased(Ease.OutBack).After(delay);
        heart.MoveTo(destination, RiseSeconds).Eased(Ease.OutQuad).After(delay);
        // The fade waits for the rise: the fifth heart starts after 0.32 s and begins to fade at
        // 1.02 s.
        heart.FadeTo(0, Theme.Quick).After(delay + RiseSeconds).Then(() => heart.Active = false);
    }
}
