/*
 * Builds the box from layers and animates its lid with two clips, which an Animator plays by name.
 * Build hands out both the node to place and the view that controls it. A caller puts envelopes
 * into EnvelopesHolder, starts the opening and polls IsAnimating to learn when it is over.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>A gift box whose lid hops while it waits and flies off when it is opened.</summary>
public sealed class LootboxView : Component
{
    private const string OpenClip = "LootBox_openToCollect";
    private const string ReadyClip = "LootBox_active";

    /// <summary>
    /// Build fills these three through its out arguments; a view constructed any other way lacks
    /// them.
    /// </summary>
    private Animator animator = null!;
    private Node envelopesHolder = null!;
    private Node dayCardPosition = null!;

    /// <summary>The inside of the box, hidden by its front.</summary>
    public Node EnvelopesHolder => envelopesHolder;

    public bool IsAnimating => animator.IsPlaying;

    public static Node Build(DailyRewardLootboxObject box, out LootboxView view)
    {
        view = new LootboxView();
        var lid = Kit.Art(box.Lid).Sized(520, 240).At(Anchor.Bottom, 0, 256);
        // The order matters: the envelopes come before the box's picture so that it covers them,
        // and the lid comes after both.
        var node = Kit.Layers(
            new Node("Envelopes").CenteredOn(Anchor.Bottom, 0, 164).As(out view.envelopesHolder),
            Kit.Art(box.Visual).Sized(480, 300).At(Anchor.Bottom),
            new Node("DayCard").CenteredOn(Anchor.Bottom, 128, 136).As(out view.dayCardPosition),
            lid,
            Kit.Sparkles().CenteredOn(Anchor.Bottom, 0, 300).Bind(out ParticleEmitter sparkles));

        // The lid makes one high hop and one low one, then rests from 1.2 s until the loop
        // restarts at 1.6 s.
        var ready = new Clip(ReadyClip, 1.6f) { Loops = true }
            .Track(y => lid.Shift = new Vector2(0, y), (0.5f, 0), (0.7f, 36), (0.9f, 0), (1.05f, 14), (1.2f, 0))
            .Track(angle => lid.Rotation = angle, (0.5f, 0), (0.7f, 5), (0.9f, 0), (1.05f, -3), (1.2f, 0));
        // The lid rocks for 0.3 s, then comes off with the sparkles and the sound. Its sideways
        // shift is 0.4 of its rise, so it ends at (248, 620), tilted by -35 and fully faded.
        var open = new Clip(OpenClip, 0.9f)
            .Track(angle => lid.Rotation = angle, (0, 0), (0.1f, 4), (0.2f, -4), (0.3f, 0), (0.9f, -35))
            .Track(rise => lid.Shift = new Vector2(0.4f * rise, rise), (0.3f, 0), (0.9f, 620))
            .Track(opacity => lid.Opacity = opacity, (0.55f, 1), (0.9f, 0))
            .Mark(0.3f, () => sparkles.Burst(30))
            .Mark(0.3f, () => SoundManager.Instance.Play(Sound.DailyRewardLootBoxOpen));
        return node.Named("Lootbox").Sized(520, 496).With(new Animator(ready, open), out view.animator).With(view);
    }

    /// <summary>Tags the box with today's date.</summary>
    public void ShowDayCard(DailyRewardLootboxObject box)
    {
        dayCardPosition.AddChild(DailyRewardDayCardView.Build(DailyRewardSettings.LocalDate, box, out var card)).Rotation = -8;
        // Here the card is just a tag, so it should not react to clicks.
        card.DisableButton();
    }

    public void PlayOpenBoxAnimation() => animator.Play(OpenClip);

    public void PlayReadyToCollectAnimation() => animator.Play(ReadyClip);
}
