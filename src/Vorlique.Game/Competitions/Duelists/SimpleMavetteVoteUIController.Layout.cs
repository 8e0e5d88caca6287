/*
 * Assembles one look of the voting scene: a stage under a veil, a footer with the heart, the name
 * and the stars, and the heart animations as the last layer. The whole tree is one button that
 * calls ButtonClicked, and the parts that change later go into the panel's fields as they are
 * built.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

public sealed partial class SimpleMavetteVoteUIController
{
    private const float FooterHeight = 200;
    private const float HeartSize = 112;

    public static Node Build(out SimpleMavetteVoteUIController panel)
    {
        // Made first, because the out parameters below write into its fields and the button needs
        // its method.
        panel = new SimpleMavetteVoteUIController();
        var stage = SimpleMavetteController.Build(out panel.look);
        panel.look.UIController = panel;
        var veil = new Node("Veil").Filled(Theme.Paper).Fill().Hidden().Bind(out panel.veil);
        var heart = Kit.Layers(
            VotingHeartEffect.Build(),
            Kit.Emblem(Icons.Heart, HeartSize, fill: Theme.White).Shadowed());
        var chosen = Kit.Emblem(Icons.HeartFilled, HeartSize, Theme.White, Theme.Rose)
            .Bordered(Theme.White, 6)
            .With(new PopIn(fromScale: 0.4f));
        // Both hearts share one anchor and offset, so that the chosen mark can take the
        // invitation's place.
        var footer = Kit.Column(
            0,
            heart.CenteredOn(Anchor.Top, 0, -16).As(out panel.invitation),
            chosen.CenteredOn(Anchor.Top, 0, -16).Hidden().As(out panel.chosenMark),
            Kit.Text("", Theme.Strong).OneLine().Bind<Label>(out panel.nameText),
            CompetitionStars.Build(out panel.competitionStars, 60, spacing: 4));
        return Kit.Layers(
                stage.Holding(veil).Fill(new Insets(Bottom: FooterHeight)),
                footer.Padded(new Insets(Theme.Gap, HeartSize / 2 + 24, Theme.Gap)).AlongBottom(FooterHeight),
                MavetteHeartAnimations.Build(out panel.heartAnimations))
            .With(new Button(panel.ButtonClicked))
            .With(panel);
    }
}
