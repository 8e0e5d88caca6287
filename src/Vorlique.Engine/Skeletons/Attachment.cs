namespace Vorlique.Engine;

/// <summary>What a skin shows in one of its entries. Attachments never change, so skins share them freely.</summary>
public sealed record Attachment(SkinPicture Picture)
{
    /// <summary>The colour that the picture's greys take; without one they stay grey.</summary>
    public Color? Tint { get; init; }

    /// <summary>The outline, as SVG path data, outside which nothing is drawn.</summary>
    public string? Clip { get; init; }

    /// <summary>The outline that this holds loose clothes in to, as a coat does a full skirt.</summary>
    public string? HoldsIn { get; init; }

    /// <summary>Whether this is cut to the outline of an attachment that holds clothes in, in place of its own.</summary>
    public bool IsLoose { get; init; }

    /// <summary>The states that wearing this puts the figure in, such as "heels".</summary>
    public IReadOnlyList<string> Sets { get; init; } = [];

    /// <summary>The states that the variant of the skin stands for; they hold for this attachment alone.</summary>
    public IReadOnlyList<string> Assumes { get; init; } = [];

    /// <summary>The attachment shows only while all of these states hold.</summary>
    public IReadOnlyList<string> When { get; init; } = [];

    /// <summary>The attachment hides while any of these states holds.</summary>
    public IReadOnlyList<string> Unless { get; init; } = [];

    /// <summary>Whether the picture, as it is cut, paints nothing at all.</summary>
    public bool IsBlank() => Artwork.Of(this).Bounds.IsEmpty;

    /// <summary>A copy that keeps its place and cut but shows another picture.</summary>
    public Attachment WithPicture(SkinPicture picture, Color? tint) => this with { Picture = picture, Tint = tint };

    internal bool ShowsIn(IReadOnlySet<string> states)
    {
        bool Holds(string state) => states.Contains(state) || Assumes.Contains(state);
        return When.All(Holds) && !Unless.Any(Holds);
    }
}
