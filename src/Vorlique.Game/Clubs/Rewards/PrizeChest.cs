/*
 * Stacks rays, a chest picture and a check mark into one tappable node, and dresses it for a
 * SeasonPrize. Build hands out the component with its parts bound; Show then sets each of them
 * from the prize, and can be called again when the prize changes.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>A tier's chest: faded while it is out of reach, glowing and pulsing while it waits, open once it is collected.</summary>
public sealed class PrizeChest : Component
{
    /// <summary>
    /// Indexed by tier, so it needs SeasonPrize.Tiers entries; the hatbox is last because the last
    /// tier holds the hat.
    /// </summary>
    private static readonly string[] Pictures = ["small-chest", "large-chest", "hatbox"];

    private Image cover = null!;
    private Node unlockedBg = null!;
    private Node collectedMark = null!;
    private Button collectButton = null!;
    private LoopingPulseEffect pulseEffect = null!;

    public static Node Build(string name, float size, Action onCollect, out PrizeChest chest)
    {
        chest = new PrizeChest();
        return Kit.Layers(
                Kit.Rays(size * 1.3f).CenteredOn(Anchor.Center).As(out chest.unlockedBg),
                Kit.Art(null).Bind(out chest.cover).Fill().With(new LoopingPulseEffect(), out chest.pulseEffect),
                Kit.Emblem(Icons.Check, 48, Theme.White, Theme.Mint).Named("Collected").At(Anchor.BottomRight).As(out chest.collectedMark))
            .Named(name)
            .Square(size)
            .Tappable(onCollect)
            .Bind(out chest.collectButton)
            .With(chest);
    }

    public void Show(SeasonPrize prize)
    {
        cover.Picture = Picture.Load($"art/clubs/{Pictures[prize.Tier]}{(prize.IsCollected ? "-open" : "")}");
        // Both are asked because they come from different places: IsReached from the club's
        // progress, IsCollected from the save.
        cover.Color = prize.IsReached || prize.IsCollected ? Theme.White : Theme.PaleLilac.WithAlpha(0.55f);
        unlockedBg.Active = prize.IsReached && !prize.IsCollected;
        collectedMark.Active = prize.IsCollected;
        collectButton.Interactable = pulseEffect.Enabled = prize.IsCollectable;
        // A pulse that already runs is left alone, so that a redraw does not start it over.
        if (prize.IsCollectable && !pulseEffect.Active)
        {
            pulseEffect.DoLoopingPulseEffect();
        }
    }
}
