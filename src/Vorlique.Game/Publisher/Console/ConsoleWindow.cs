using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>The console's field, game information and tabs. While no tab shows, only its controls keep the pointer from the game.</summary>
/// <param name="onEntered">Receives the field's text when it is sent or left.</param>
public sealed class ConsoleWindow(Action<string> onEntered) : Component
{
    private const float FieldWidth = 520;

    private readonly List<Tab> tabs = [];
    private TextField input = null!;
    private Label hint = null!;
    private Label gameInfo = null!;
    private Node menuButton = null!;
    private Node buttons = null!;
    private Node pages = null!;
    private Node paper = null!;
    private bool wantsFocus;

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

    /// <summary>Shows the whole window, or just the field that asks for the password.</summary>
    public void Present(bool unlocked)
    {
        Node.Active = true;
        (input.IsSecret, hint.Text) = (!unlocked, unlocked ? "Command" : "Password");
        gameInfo.Node.Parent!.Active = menuButton.Active = unlocked;
    }

    public void FocusField() => input.Focus();

    public void Hide()
    {
        // Hiding ends the edit, and what was typed but not sent must not count.
        input.Text = "";
        ShowButtons(false);
        Node.Active = wantsFocus = false;
    }

    public Node AddTab(string name, Func<Node> template)
    {
        var page = pages.AddChild(template().Named($"Tab-{name}").Fill().Hidden());
        var button = buttons.AddChild(Kit.Chip(name, () => ShowTab(name)).Named($"Button-{name}"));
        tabs.Add(new Tab(name, page, button.Get<Chip>()!));
        return page;
    }

    public void RemoveTab(string name)
    {
        if (Find(name) is { } tab)
        {
            tabs.Remove(tab);
            tab.Page.Destroy();
            tab.Button.Node.Destroy();
            Select(tabs.Find(other => other.Page.Active));
        }
    }

    public void ShowTab(string name)
    {
        buttons.Active = true;
        Select(Find(name));
    }

    protected override void OnFrame()
    {
        var rate = Clock.UnscaledDelta > 0 ? (int)(1 / Clock.UnscaledDelta) : 0;
        gameInfo.Text = $"Game ID: {SystemUtils.GetBundleID()}, v: {SystemUtils.AppVersion}\nScene ID: {Scenes.ActiveName}"
            + $"\nCurrent time: {DebugConsole.Timestamp}   FPS: {rate,-3}";
        if (wantsFocus)
        {
            wantsFocus = false;
            FocusField();
        }
    }

    private Tab? Find(string name) => tabs.Find(tab => tab.Name == name);

    private void ShowButtons(bool show)
    {
        buttons.Active = show;
        Select(null);
    }

    private void Select(Tab? chosen)
    {
        paper.Active = chosen is not null;
        tabs.ForEach(tab => tab.Page.Active = tab.Button.Selected = tab == chosen);
    }

    private void EndEdit(string text)
    {
        input.Text = "";
        if (Node.Active)
        {
            onEntered(text);
        }
    }

    private sealed record Tab(string Name, Node Page, Chip Button);
}
