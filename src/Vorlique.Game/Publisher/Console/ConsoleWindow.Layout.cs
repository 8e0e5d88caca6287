using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

public sealed partial class ConsoleWindow
{
    private const float FieldWidth = 520;

    private TextField input = null!;
    private Label hint = null!;
    private Label gameInfo = null!;
    private Node menuButton = null!;
    private Node buttons = null!;
    private Node pages = null!;
    private Node paper = null!;

    public Node Build()
    {
        var line = Kit.Field("Password").Named("ConsoleField").Sized(FieldWidth, Theme.TapSize).Shadowed().Bind(out input).Bind(out hint);
        input.Submitted += _ => wantsFocus = true;
        input.EditEnded += EndEdit;
        return Kit.Layers(
                Kit.Backdrop().Solid().Hidden().As(out paper),
                Kit.Column(16,
                        Kit.Row(16, line, Kit.IconButton("ConsoleMenu", Icons.Menu, () => ShowButtons(!buttons.Active), ButtonKind.Other)
                            .As(out menuButton)),
                        Kit.Row(ConsoleKit.Plate(out gameInfo)),
                        Kit.Flow().Justified(Align.Center).Hidden().As(out buttons),
                        Kit.Layers().Flexible().As(out pages))
                    .Fill(Theme.Gap))
            .Named(nameof(ConsoleWindow))
            .Fill(new Insets(Top: TopBar.TopBarHeight))
            .With(this);
    }
}
