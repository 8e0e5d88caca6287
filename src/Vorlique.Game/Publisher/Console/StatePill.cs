using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>A button whose word and colour tell a state.</summary>
internal sealed class StatePill : Component
{
    private const float Width = 200;

    private Label label = null!;
    private Box box = null!;

    public static Node Build(string name, Action onClick, out StatePill pill)
    {
        pill = new StatePill();
        return Kit.Row(Kit.Text("", Theme.SmallStrong).OneLine().Bind(out pill.label))
            .Named(name)
            .Sized(Width, Theme.TapSize)
            .Filled(Theme.White, Box.Round)
            .Bordered(Theme.Line)
            .Bind(out pill.box)
            .With(pill)
            .Tappable(onClick);
    }

    public void Show(string text, Color fill, Color ink) =>
        (label.Text, label.Color, box.Color, box.BorderColor) = (text, ink, fill, fill == Theme.White ? Theme.Line : fill);
}
