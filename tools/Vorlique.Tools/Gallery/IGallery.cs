namespace Vorlique.Tools;

/// <summary>One feature's pages of ./dev gallery. Every implementation in this assembly is shown.</summary>
internal interface IGallery
{
    IEnumerable<GalleryPage> Pages { get; }
}

/// <summary>One picture: a fresh player is brought to a screen. Name it after its scene or popup, with "-state" for a variant.</summary>
internal sealed record GalleryPage(string Name, Action<Player> Reach)
{
    public PlayerOptions Options { get; init; } = new();

    /// <summary>How long the game runs on before the picture is taken.</summary>
    public double Seconds { get; init; } = 1.5;

    /// <summary>Controls lie over each other here by design, as in a pile of cards.</summary>
    public bool Overlaps { get; init; }

    /// <summary>A page that is set up by code inside the game.</summary>
    public static GalleryPage Of(string name, Action open) => new(name, player => player.Do(open));
}
