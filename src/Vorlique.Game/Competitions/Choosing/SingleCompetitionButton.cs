/*
 * Shows one competition as a tappable row and keeps its state current while the row is enabled.
 * Build must come first, because it sets the competition and the nodes that the other methods use.
 * OnEnable then fills in the picture and the unlock text, and OnFrame repeats PerformUpdate. A
 * subclass decides there what to show, through ShowAsOpenOrLocked or Show, and can add its own
 * parts in Decorate.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>One competition of a list: its picture and name, and what it waits on while it cannot be entered.</summary>
public abstract class SingleCompetitionButton : Component
{
    private Button button = null!;
    private Image competitionImage = null!;
    private Node enterButton = null!;
    private Node blocker = null!;
    private Label blockerText = null!;
    private LoopingPulseEffect loopingPulseEffect = null!;
    private Action? onClicked;

    public CompetitionObject CompetitionObject { get; private set; } = null!;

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
                picture.Sized(192, 112),
                lines.Flexible(),
                Kit.Emblem(Icons.Next, 72, Theme.White, Theme.Rose).As(out enterButton))
            .Padded(new Insets(Left: 12, Top: 12, Right: Theme.Gap, Bottom: 12))
            .Filled(Theme.White, Theme.CardRadius)
            .Shadowed()
            .Fill()
            .With(new LoopingPulseEffect { MaxScaleOffset = new(0.025f), MinScaleOffset = new(0.01f) }, out loopingPulseEffect);
        // The button field is bound only on the next line, so an override may add nodes but must
        // not call Show yet.
        Decorate(card, lines);
        return Kit.Layers(card).Named(competition.Name).Sized(height: 136).Tappable(OnClick).Bind(out button).With(this);
    }

    public void DoLoopingPulseEffect() => loopingPulseEffect.DoLoopingPulseEffect();

    /// <summary>
    /// The text is worked out once per enabling, while PerformUpdate runs each frame. If a
    /// condition is met while the row is on screen, the lock can go at once, but the wording is
    /// renewed only at the next enabling.
    /// </summary>
    protected override void OnEnable()
    {
        competitionImage.ShowCounted(CompetitionObject.Sprite);
        blockerText.Text = WhatItWaitsOn();
        PerformUpdate();
    }

    /// <summary>
    /// Pairs with the ShowCounted call in OnEnable, so the row holds its picture only while it is
    /// enabled.
    /// </summary>
    protected override void OnDisable() => competitionImage.ShowCounted(null);

    protected override void OnFrame() => PerformUpdate();

    protected abstract void PerformUpdate();

    protected virtual void OnClick() => onClicked?.Invoke();

    /// <summary>Offers the way in, or shows the lock, and tells which.</summary>
    protected bool ShowAsOpenOrLocked()
    {
        var canShow = CompetitionObject.CanShow();
        Show(tappable: canShow, offersEntry: canShow, locked: !canShow);
        return canShow;
    }

    /// <summary>
    /// The three flags are separate because a row can take taps without offering entry, as an
    /// entered competition does.
    /// </summary>
    protected void Show(bool tappable, bool offersEntry, bool locked)
    {
        (button.Interactable, enterButton.Active) = (tappable, offersEntry);
        blocker.Active = blockerText.Node.Active = locked;
    }

    /// <summary>Adds a subclass's own parts to the row and to the column under the name.</summary>
    protected virtual void Decorate(Node card, Node lines)
    {
    }

    /// <summary>
    /// Missing wins come before missing entries, and only the first unmet one is named. If A has
    /// been won once and B never, the text asks for a win in B, even when an entry elsewhere is
    /// missing too. With nothing unmet the text is empty.
    /// </summary>
    private string WhatItWaitsOn()
    {
        if (CompetitionObject.CanEnterIfWon.FirstOrDefault(other => other.TimesWon == 0) is { } toWin)
        {
            return $"Win <b>{toWin.Name}</b> to unlock";
        }

        var toEnter = CompetitionObject.CanEnterIfEntered.FirstOrDefault(other => other.TimesEntered == 0);
        return toEnter is null ? "" : $"Enter <b>{toEnter.Name}</b> to unlock";
    }
}
