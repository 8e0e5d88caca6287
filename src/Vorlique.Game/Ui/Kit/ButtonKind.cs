namespace Vorlique.Game.Ui;

/// <summary>The colours of a pill button.</summary>
public sealed record ButtonKind(Color Fill, Color Ink, bool Raised = true)
{
    public static readonly ButtonKind Main = new(Theme.Rose, Theme.White);
    public static readonly ButtonKind Other = new(Color.Lerp(Theme.Lilac, Theme.DeepLilac, 0.6f), Theme.White);
    public static readonly ButtonKind Prize = new(Theme.Gold, Theme.Ink);
    public static readonly ButtonKind Quiet = new(Theme.PaleLilac, Theme.DeepLilac, Raised: false);
    public static readonly ButtonKind Plain = new(Theme.White, Theme.Ink);

    /// <summary>Looks disabled, for a button whose press says what is missing.</summary>
    public static readonly ButtonKind Dim = new(Color.Lerp(Theme.Disabled, Theme.SoftInk, 0.45f), Theme.White, Raised: false);
}
