/*
 * Builds the row for one competition from a picture with a lock layer, a text column and an arrow.
 * Build stores the competition and the click callback and keeps the nodes that change later, then
 * lets a subclass extend the card through Decorate. Only then is the card wrapped in the tappable
 * node that carries this component.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public abstract partial class SingleCompetitionButton
{
    public Node Build(CompetitionObject competition, Action? onClicked)
    {
        (CompetitionObject, this.onClicked) = (competition, onClicked);
        var picture = Kit.Layers(
            Kit.Art(null, Fit.Cover, Theme.Gap).Fill().Bind(out competitionImage),
            Kit.Layers(Kit.Emblem(Icons.Lock, 64, Theme.White, Theme.SoftInk))
                .Filled(Theme.PaleLilac.WithAlpha(0.55f), Theme.Gap)
                .Fill()
                .As(out blocker));
        var lines = Kit.Column(2,
            Kit.Text(competition.Name, Theme.Strong).AlignedLeft().OneLine(),
            Kit.Caption().AlignedLeft().AtMostLines(2).Bind(out blockerText));
        var card = Kit.Row(
                picture.Sized(192, 120),
                lines.Flexible(),
                Kit.Emblem(Icons.Next, 72, Theme.White, Theme.Rose).As(out enterButton))
            .Padded(new Insets(Left: 12, Top: 12, Right: Theme.Gap, Bottom: 12))
            .Filled(Theme.White, Theme.CardRadius)
            .Shadowed()
            .Fill()
            .With(new LoopingPulseEffect { MaxScaleOffset = new(0.025f), MinScaleOffset = new(0.01f) }, out loopingPulseEffect);
        // Both containers are complete here, so what a subclass adds comes after the arrow in the
        // card and after the caption in the column.
        Decorate(card, lines);
        return Kit.Layers(card).Named(competition.Name).Sized(height: 144).Tappable(OnClick).Bind(out button).With(this);
    }

    /// <summary>Adds a subclass's own parts to the row and to the column under the name.</summary>
    protected virtual void Decorate(Node card, Node lines)
    {
    }
}
