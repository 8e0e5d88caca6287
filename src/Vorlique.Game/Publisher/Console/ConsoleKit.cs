using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>The parts that the console's tabs share. Their texts are shown literally, since they may quote anything.</summary>
internal static class ConsoleKit
{
    private const float NearTheEnd = 40;

    public static Node Text(out Label label, string text = "") => Kit.Text(text, Theme.Small).AlignedLeft().Literal().Bind(out label);

    /// <summary>Whether the reader would see new rows, so that the list should follow them.</summary>
    public static bool IsAtEnd(ScrollView list) => list.Range - list.Offset <= NearTheEnd;

    /// <summary>A text that can be read over the game, and lets the pointer through.</summary>
    public static Node Plate(out Label label) => Kit.Column(Text(out label).Tinted(Theme.White))
        .Padded(Insets.Symmetric(Theme.Gap, 12))
        .Filled(Theme.Ink.WithAlpha(0.85f), Theme.Gap);

    public static Node Strip(params IEnumerable<Node?> content) => Kit.Row(16, content)
        .Padded(Insets.Symmetric(Theme.Gap, 12))
        .Filled(Theme.White, Theme.Gap)
        .Set(node => node.MinSize = new Vector2(0, Theme.TapSize));

    public static Node List(out Node rows, params IEnumerable<Node?> content) =>
        Kit.ScrollDown(Kit.Column(12, content).Padded(new Insets(Right: Theme.Gap)).As(out rows));

    public static Node Toolbar(IEnumerable<Node> buttons) => Kit.EvenRow(buttons.Select(button => button.Compact())).Spaced(16);
}
