using System.Globalization;
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>A square picture of a skin as it is drawn, unposed, cropped to what it paints or to its drawing's "data-icon" area.</summary>
public sealed class SkinIcon : Picture
{
    private const float Side = 150;

    private static readonly SKRect HeadAndShoulders = SKRect.Create(270, 70, 460, 460);

    private readonly IReadOnlyList<SkinEntry> subject;
    private readonly IReadOnlyList<SkinEntry> layers;

    private SkinIcon(Skin skin, Skin? backdrop)
    {
        var whole = new Skin(skin.Name);
        whole.AddSkin(backdrop ?? skin);
        whole.AddSkin(skin);
        subject = skin.VisibleEntries();
        layers = whole.VisibleEntries();
    }

    public override Vector2 Size => new(Side);

    private Picture? Scenery { get; init; }

    /// <summary>Nothing is read or drawn until the icon is shown.</summary>
    /// <param name="backdrop">What the skin is shown on, such as a face for make-up. It has no say in the crop.</param>
    public static Picture Create(Skin skin, Skin? backdrop = null) => new SkinIcon(skin, backdrop);

    /// <summary>The head and shoulders of a whole figure, in front of the middle of a picture.</summary>
    public static Picture Portrait(Skin figure, Picture scenery) => new SkinIcon(figure, null) { Scenery = scenery };

    internal override void Paint(SKCanvas canvas)
    {
        var area = Scenery is null ? Crop() : HeadAndShoulders;
        if (area.IsEmpty)
        {
            return;
        }

        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(SKRect.Create(Side, Side));
        Scenery?.DrawOn(canvas, SKRect.Create(Side, Side).AspectFill(new SKSize(Scenery.Size.X, Scenery.Size.Y)));
        canvas.Translate(Side / 2, Side / 2);
        canvas.Scale(Side / Math.Max(area.Width, area.Height));
        canvas.Translate(-area.MidX, -area.MidY);
        foreach (var layer in layers)
        {
            Artwork.Of(layer.Attachment).DrawVectors(canvas);
        }
    }

    private SKRect Crop()
    {
        var chosen = subject.Select(entry => entry.Attachment.Picture.Design.Words("data-icon")).FirstOrDefault(words => words.Length > 0);
        if (chosen?.Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray() is [var x, var y, var width, var height])
        {
            return SKRect.Create(x, y, width, height);
        }

        var painted = subject.Select(entry => Artwork.Of(entry.Attachment).Bounds).Where(bounds => !bounds.IsEmpty);
        return painted.DefaultIfEmpty().Aggregate(SKRect.Union);
    }
}
