using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>A tab of text rows. It has rows only while it shows, and follows new ones unless the reader has scrolled up.</summary>
public sealed class ContentText(LogBook book, Action? refill) : Component
{
    private ScrollView scroll = null!;
    private Node rows = null!;
    private long shown;

    /// <param name="refill">Adds to the book in each frame in which the tab shows.</param>
    public static Node Build(LogBook book, Node? toolbar = null, Action? refill = null)
    {
        var tab = new ContentText(book, refill);
        return Kit.Column(16, toolbar, ConsoleKit.List(out tab.rows).Flexible().Bind(out tab.scroll)).With(tab);
    }

    protected override void OnDisable()
    {
        rows.DestroyChildren();
        shown = 0;
    }

    protected override void OnFrame()
    {
        refill?.Invoke();
        if (shown == book.Added)
        {
            return;
        }

        var follows = shown == 0 || ConsoleKit.IsAtEnd(scroll);
        rows.Holding(book.Since(shown).Select(LogEntry.Build));
        shown = book.Added;
        while (rows.Children.Count > LogBook.rows_limit)
        {
            rows.Children[0].Destroy();
        }

        if (follows)
        {
            Node.LayoutNow();
            scroll.NormalizedPosition = 0;
        }
    }
}
