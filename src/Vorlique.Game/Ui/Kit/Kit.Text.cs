namespace Vorlique.Game.Ui;

/// <summary>
/// The parts that screens are built from. Each call gives a node, to be placed with <see cref="NodeBuilding"/>, restyled with
/// <see cref="Styling"/>, and tied to a screen's field with <see cref="Styling.Bind"/>.
/// </summary>
public static partial class Kit
{
    /// <summary>Centred, wrapping rich text, in ink unless a colour is given.</summary>
    public static Node Text(string text, TextStyle style, Color? color = null) =>
        new Node("Text").With(new Label(text, style, color ?? Theme.Ink));

    public static Node Title(string text = "") => Text(text, Theme.Title);

    public static Node Heading(string text = "") => Text(text, Theme.Heading);

    public static Node Heading(out Label label) => Heading().Bind(out label);

    public static Node Subheading(string text = "") => Text(text, Theme.Subheading);

    public static Node Paragraph(string text = "") => Text(text, Theme.Body);

    public static Node Paragraph(out Label label) => Paragraph().Bind(out label);

    public static Node Caption(string text = "") => Text(text, Theme.Small, Theme.SoftInk);

    /// <summary>A square picture in its own colours, or a line icon in the given one.</summary>
    public static Node Icon(Picture? picture, float size = 56, Color? color = null) =>
        new Node("Icon").With(new Image(picture) { Color = color ?? Color.White }).Square(size);

    public static Node Art(Picture? picture, Fit fit = Fit.Contain, float radius = 0) =>
        new Node("Art").With(new Image(picture, fit) { Radius = radius });

    /// <summary>An icon with a number beside it, such as a price.</summary>
    public static Node Amount(Picture? icon, string text = "", TextStyle? style = null, Color? color = null) =>
        Row(8, Icon(icon, (style ?? Theme.Strong).Size * 1.4f), Text(text, style ?? Theme.Strong, color).OneLine());

    /// <summary>A small pill with a word or a count, white on rose unless colours are given.</summary>
    public static Node Badge(string text = "", Color? fill = null, Color? ink = null) =>
        Row(Text(text, Theme.SmallStrong, ink ?? Theme.White).OneLine())
            .Named("Badge")
            .Padded(Insets.Symmetric(14, 0))
            .Filled(fill ?? Theme.Rose, Box.Round)
            .FitContent()
            .Set(node => node.MinSize = new Vector2(48));
}
