/*
 * Builds the look of a counter. BuildFace creates the pill, icon and amount and binds them to the
 * fields, so it must run before a balance can be shown. Build adds the tap that opens the shop,
 * while BuildEcho leaves it out.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public partial class CurrencyBar
{
    /// <summary>A copy at the same place on screen, to show over whatever covers the counter.</summary>
    internal Node BuildEcho()
    {
        // The copy is a new counter on the same wallet, placed by the measured rectangle of this
        // one.
        var place = Node.WorldRect;
        return new CurrencyBar(wallet).BuildFace().Sized(place.Width, place.Height).At(Anchor.BottomLeft, place.X, place.Y);
    }

    internal Node Build() => BuildFace()
        .Named($"{Receives} counter")
        .Flexible(Receives == RewardType.Coins ? 1.25f : 1)
        .Tappable(() => IAPShopPopup.Open(Receives));

    private Node BuildFace() =>
        Kit.Layers(
                new Node("Pill").Filled(Theme.White, Box.Round).Bordered(Theme.Line, 3).Fill(new Insets(Left: 12, Top: 14, Bottom: 14)),
                Kit.Icon(Receives.Icon(), 76).At(Anchor.Left).As(out icon)
                    .With(new PulseEffect { MaxScaleOffset = new(0.25f) }, out pulseEffect),
                Kit.Text("", Theme.Strong).OneLine().Fill(new Insets(Left: 76, Right: 16)).Bind(out amountText))
            .Sized(height: Theme.TapSize)
            .With(this);
}
