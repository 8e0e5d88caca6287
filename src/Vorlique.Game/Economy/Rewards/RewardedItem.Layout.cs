/*
 * Stacks the layers of a reward tile and hands the parts that change to the item's fields on the
 * way. The glow, amount label, star row and check mark start hidden until the item's methods show
 * them, so the item is of use only once Build has run.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class RewardedItem
{
    public static Node Build(out RewardedItem item)
    {
        item = new RewardedItem();
        // One star for each that a competition can give; SetNeededStars later leaves the first few
        // active.
        var stars = Enumerable.Range(0, CompetitionStars.MaxStars).Select(_ => Kit.Icon(Icons.GoldStar, 30));
        var face = Kit.Layers(
            new Node("Card").Filled(Theme.White, Theme.CardRadius).Shadowed().Fill(),
            new Node("Glow").Filled(Theme.White, Theme.CardRadius).Graded(Theme.PaleGold).Bordered(Theme.Gold, 5).Fill().Hidden()
                .Bind(out item.glowOutline),
            Kit.Art(RewardType.ClothingItem.Illustration()).Fill(16).Bind(out item.icon),
            Kit.Badge(fill: Theme.White).Restyled(Theme.Subheading).Padded(Insets.Symmetric(20, 2)).Bordered(Theme.Gold)
                .At(Anchor.Bottom, 0, -16)
                .Hidden()
                .As(out item.amountPill)
                .Bind(out item.amountText),
            Kit.Row(0, stars).FitContent().CenteredOn(Anchor.Top).Hidden().As(out item.starsRequired),
            Kit.Emblem(Icons.Check, 56, Theme.White, Theme.Mint).CenteredOn(Anchor.TopRight, -8, -8).Hidden().As(out item.checkMark));
        // The pulse belongs to the inset face, while the outer node carries the item.
        return Kit.Layers(face.Fill(10).With(new PulseEffect { MaxScaleOffset = new(0.12f) }, out item.pulseEffect))
            .Named("RewardedItem")
            .With(item);
    }
}
