/*
 * Fills a scrolling row with one pooled card for each thing in Stock. Fill takes the cards and
 * remembers them, and OnSlidOut returns them to the pool once the panel has gone.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>A panel that shows a few things as one row of tall cards.</summary>
public abstract class ShelfPicker<T> : PickerPanel
{
    private readonly List<ShelfCard<T>> cards = [];

    protected ShelfPicker(PickerPanelType type)
        : base(type, type)
    {
        ScrollableContent.With(new Row { Spacing = Theme.Gap, Padding = new Insets(Theme.Gap, 32, Theme.Gap, 40) }).FitContent();
    }

    protected abstract IEnumerable<T> Stock { get; }

    protected abstract Node BuildCard();

    protected override void Fill(PickerPanelOptions options)
    {
        foreach (var thing in Stock)
        {
            var card = GetPooledButton<ShelfCard<T>>(BuildCard);
            card.Setup(thing);
            // Pooled cards come back in any order; moving each to the end in turn makes the row
            // follow Stock.
            card.Node.BringToFront();
            card.Node.Active = true;
            cards.Add(card);
        }
    }

    protected override void OnSlidOut()
    {
        cards.ForEach(RecycleButton);
        // Without this, the next slide out would recycle the same cards twice.
        cards.Clear();
    }
}
