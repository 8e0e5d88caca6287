/*
 * Builds a card from a look, a rosette and a footer with name and likes, and lays a veil over
 * them. `Build` hands out the component and binds the model, face and labels that its other
 * methods change later. Face and veil both draw themselves with `Stock`, so their outlines match.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

public sealed partial class SwipableLook
{
    private const float Frame = 16;
    private const float FooterHeight = 136;
    private const float Radius = 32;

    public static Node Build(out SwipableLook card)
    {
        card = new SwipableLook();
        var footer = Kit.Row(
            Kit.PlayerName(Theme.Heading).AlignedLeft().Flexible().Bind(out card.nameText),
            Kit.Amount(Icons.Like, "", Theme.Subheading, Theme.DeepRose).Bind(out card.likesText));
        // The model's bottom inset equals the footer's height, which keeps the two from
        // overlapping.
        card.face = Kit.Layers(
                SimpleMavetteController.Build(out card.model).Fill(new Insets(Frame, Frame, Frame, FooterHeight)),
                Kit.Art(Showcase.Art("rosette")).Sized(116, 160).At(Anchor.TopLeft, 36, -36),
                footer.Padded(Insets.Symmetric(40, 0)).AlongBottom(FooterHeight))
            .With(new Stock());
        // Lies over the face as a separate node, so it can fade without changing the look beneath.
        var veil = new Node("Veil").Fill().With(card.veil);
        return Kit.Layers(card.face.Fill(), veil).Named("Card").With(card);
    }

    /// <summary>The card's shape in one colour. A <see cref="Box"/> is kept as a raster, which is slow to draw turned or scaled.</summary>
    private sealed class Stock : Graphic
    {
        public override void Draw(Painter painter)
        {
            // A veil at alpha 0 skips its painting altogether.
            if (Alpha > 0)
            {
                painter.FillRect(Node.Rect, Color, Radius);
            }
        }
    }
}
