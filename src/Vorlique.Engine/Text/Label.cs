using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Shows text, with the tags of <see cref="Markup"/> unless <see cref="Rich"/> is off.</summary>
public class Label : Graphic, IMeasurable
{
    private const float Tolerance = 1;

    private List<Word>? words;
    private (float Width, TextBlock Block)? measured;
    private (Vector2 Room, TextBlock Block)? shown;
    private (List<(SKTextBlob Blob, Color? Color)> Glyphs, List<(Rect Area, TextSpan Span)> Sprites)? placed;
    private float? naturalWidth;

    public Label(string text, TextStyle style, Color color) => (Text, Style, Color) = (text, style, color);

    public string Text
    {
        get;
        set => Change(ref field!, value ?? "");
    }

    public TextStyle Style
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where the text lies in the rectangle, as one of <see cref="Anchor"/>'s points.</summary>
    public Vector2 Alignment
    {
        get;
        set => Change(ref field, value);
    } = Anchor.Center;

    /// <summary>Turn this off for text that players wrote.</summary>
    public bool Rich
    {
        get;
        set => Change(ref field, value);
    } = true;

    public bool Wraps
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>Further lines are left out, and the last one ends in an ellipsis.</summary>
    public int MaxLines
    {
        get;
        set => Change(ref field, value);
    } = int.MaxValue;

    /// <summary>The size down to which the text shrinks to fit its rectangle; at 0 it keeps its size.</summary>
    public float MinSize
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The pictures that sprite tags stand for.</summary>
    public IReadOnlyList<Picture?> Sprites { get; set; } = [];

    public Color OutlineColor { get; set; }
    public float OutlineWidth { get; set; }

    public string PlainText => Rich ? Markup.Strip(Text) : Text;

    /// <summary>The text reaches outside its rectangle, or had to split a word to stay inside.</summary>
    public bool Overflows => Text != "" && (Exceeds(Shown, Node.Size) || (Shown.SplitsWord && !Shown.IsCut));

    /// <summary>Some of the text was left out for <see cref="MaxLines"/>.</summary>
    public bool IsCut => Shown.IsCut;

    private TextBlock Shown
    {
        get
        {
            if (shown?.Room != Node.Size)
            {
                DropGlyphs();
                shown = (Node.Size, Fitted(Node.Size));
            }

            return shown.Value.Block;
        }
    }

    public float MeasureWidth() => naturalWidth ??= MathF.Ceiling(Break(Style.Size, float.MaxValue).Size.X);

    public float MeasureHeight(float width) => Measure(width).Y;

    /// <summary>The size of the text when it wraps at a width: that of its longest line, and the height of them all.</summary>
    public Vector2 Measure(float width)
    {
        if (measured?.Width != width)
        {
            measured = (width, Fitted(new Vector2(width, float.MaxValue)));
        }

        return new Vector2(MathF.Ceiling(measured.Value.Block.Size.X), MathF.Ceiling(measured.Value.Block.Size.Y));
    }

    public override void Draw(Painter painter)
    {
        if (Text == "" || Alpha <= 0)
        {
            return;
        }

        var block = Shown;
        var corner = Node.Rect.Min + (Node.Size - block.Size) * Alignment;
        if (!painter.Shows(Rect.Between(corner, corner + block.Size)))
        {
            return;
        }

        var origin = corner with { Y = corner.Y + block.Size.Y };
        var (glyphs, sprites) = placed ??= block.Place(Alignment.X);
        if (OutlineWidth > 0)
        {
            foreach (var (blob, _) in glyphs)
            {
                painter.DrawText(blob, origin, Faded(OutlineColor), 2 * OutlineWidth);
            }
        }

        foreach (var (blob, color) in glyphs)
        {
            painter.DrawText(blob, origin, color is { } own ? Faded(own) : Color);
        }

        foreach (var (area, span) in sprites)
        {
            if (span.Sprite < Sprites.Count && Sprites[span.Sprite.Value] is { } picture)
            {
                var size = picture.Size * (area.Width / MathF.Max(picture.Size.X, picture.Size.Y));
                painter.DrawPicture(picture, Rect.Around(origin + area.Center, size), Faded(span.Color ?? Color.White));
            }
        }
    }

    protected override void OnDestroy() => DropGlyphs();

    // A line is taller than its letters, so a single one may be a little taller than the rectangle.
    private bool Exceeds(TextBlock block, Vector2 room) =>
        block.Size.X > room.X + Tolerance || block.Size.Y - (TextBlock.LineHeight - 1) * Style.Size > room.Y + Tolerance;

    private Color Faded(Color color) => color.WithAlpha(color.A * Alpha);

    private TextBlock Fitted(Vector2 room)
    {
        var size = Style.Size;
        var block = Break(size, room.X);
        while (MinSize > 0 && size > MinSize && (Exceeds(block, room) || block.IsCut || block.SplitsWord))
        {
            size = MathF.Max(MinSize, size - 2);
            block = Break(size, room.X);
        }

        return block;
    }

    private TextBlock Break(float size, float width)
    {
        words ??= Words.From(Rich ? Markup.Parse(Text) : [new TextSpan(Text, false, false, null)], Style);
        return new TextBlock(words, Style with { Size = size }, width, Wraps, MaxLines, balanced: Alignment.X == Anchor.Center.X);
    }

    private void DropGlyphs()
    {
        placed?.Glyphs.ForEach(entry => entry.Blob.Dispose());
        placed = null;
    }

    private void Change<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
        {
            return;
        }

        setting = value;
        (words, measured, shown, naturalWidth) = (null, null, null, null);
        DropGlyphs();
        if (IsAttached)
        {
            Node.InvalidateLayout();
        }
    }
}
