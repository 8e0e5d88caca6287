using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>Turning rays and glints behind a prize, for the middle of a dialog.</summary>
public static class PrizeStage
{
    public static Node Build(params IEnumerable<Node?> prizes) =>
        Kit.Column(0, [Kit.Rays(500, Theme.Gold.WithAlpha(0.7f)).CenteredOn(Anchor.Center), .. prizes, Kit.Twinkles().Fill()])
            .Named("PrizeStage")
            .Padded(Insets.Symmetric(0, 48))
            .Aligned(Align.Center)
            .Justified(Align.Center);
}
