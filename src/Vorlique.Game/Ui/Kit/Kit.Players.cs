namespace Vorlique.Game.Ui;

public static partial class Kit
{
    /// <summary>A player's icon on a disc. Bind its <see cref="Image"/> and give that the picture.</summary>
    public static Node Portrait(float size = 104) =>
        Layers(Art(null, Fit.Cover, size / 2).Fill()).Named("Portrait").Square(size).Filled(Theme.Blush, Box.Round);

    /// <summary>A name that a player chose: shown letter for letter, on one line that shrinks and then ends in an ellipsis.</summary>
    public static Node PlayerName(TextStyle? style = null, Color? color = null) =>
        Text("", style ?? Theme.Subheading, color).Named("Name").Literal().OneLine();

    /// <summary>A card with a player's icon, her name over an optional second line, and any controls at its end.</summary>
    public static Node PlayerRow(out Image icon, out Label name, Node? detail = null, params IEnumerable<Node?> controls) =>
        ListRow(Portrait().Bind(out icon), PlayerName().Bind(out name), detail, Row(16, controls).Named("Controls"))
            .Named("PlayerRow")
            .Padded(Insets.Symmetric(24, 16));

    /// <summary>What an empty list shows: a small illustration around a line icon, a heading, and how to fill the list.</summary>
    public static Node EmptyList(Picture icon, string title, string hint) => Column(
            Layers(
                Art(Picture.Load("art/effects/wreath")).Fill(),
                Emblem(icon, 208, fill: Theme.White).Shadowed()).Sized(480, 320),
            Heading(title),
            Text(hint, Theme.Body, Theme.SoftInk))
        .Named("EmptyList")
        .Padded(Insets.Symmetric(48, 24))
        .Justified(Align.Center);
}
