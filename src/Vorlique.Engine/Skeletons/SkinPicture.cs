namespace Vorlique.Engine;

/// <summary>One group of a design's drawing, optionally with a print in place of its plain cloth.</summary>
public sealed record SkinPicture
{
    internal SkinPicture(Design design, string entry, Design? print) => (Design, Entry, Print) = (design, entry, print);

    public string Name => Print is null ? $"{Design.Name}#{Entry}" : $"{Design.Name}@{Print.Name}#{Entry}";

    internal Design Design { get; }

    internal string Entry { get; }

    internal Design? Print { get; }

    /// <summary>The picture as an SVG document of its own, in the given tint.</summary>
    public string ToSvg(Color? tint)
    {
        var svg = Design.Extract(Entry, Print);
        return tint is { } colour ? Dye.Apply(svg, colour) : svg;
    }

    /// <summary>Gives up what was drawn of this picture, in every tint. It is drawn again when it is next worn.</summary>
    public void Unload() => Runtime.Current.Artwork.Evict(this);

    public override string ToString() => Name;
}
