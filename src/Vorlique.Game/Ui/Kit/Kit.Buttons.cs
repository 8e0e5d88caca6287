namespace Vorlique.Game.Ui;

public static partial class Kit
{
    /// <summary>Raised by every kit control that is clicked, with the sound that it makes.</summary>
    public static event Action<Sound>? Clicked;

    /// <summary>Rose: the one main action of a screen.</summary>
    public static Node MainButton(string text, Action? onClick = null, Picture? icon = null) =>
        Button(ButtonKind.Main, text, onClick, icon);

    /// <summary>Lilac: any other action.</summary>
    public static Node OtherButton(string text, Action? onClick = null, Picture? icon = null) =>
        Button(ButtonKind.Other, text, onClick, icon);

    /// <summary>Pale: declining, or going back.</summary>
    public static Node QuietButton(string text, Action? onClick = null, Picture? icon = null) =>
        Button(ButtonKind.Quiet, text, onClick, icon);

    /// <summary>A pill with a text and an optional line icon before it.</summary>
    public static Node Button(ButtonKind kind, string text, Action? onClick = null, Picture? icon = null) =>
        Button(kind, onClick, icon is null ? null : Icon(icon, 52, kind.Ink), Text(text, Theme.Subheading, kind.Ink).OneLine())
            .Named(text == "" ? "Button" : text);

    /// <summary>A pill around any content, such as a price.</summary>
    public static Node Button(ButtonKind kind, Action? onClick, params IEnumerable<Node?> content) =>
        Row(16, content).Named("Button").Padded(Insets.Symmetric(40, 0)).Sized(height: Theme.ButtonHeight).Pill(kind, onClick);

    /// <summary>A round button with a line icon. The name is how tests and tools find it.</summary>
    public static Node IconButton(
        string name,
        Picture icon,
        Action? onClick = null,
        ButtonKind? kind = null,
        float size = Theme.TapSize,
        Sound sound = Sound.UIButton) =>
        Layers(Icon(icon, size * 0.52f, (kind ?? ButtonKind.Plain).Ink))
            .Named(name)
            .Square(size)
            .Pill(kind ?? ButtonKind.Plain, onClick, sound);

    public static Node CloseButton(Action onClick) =>
        IconButton("Close", Icons.Close, onClick, sound: Sound.PopupCloseButton).AnsweringEscape();

    public static Node BackButton(Action onClick) => IconButton("Back", Icons.Back, onClick);

    /// <summary>A button that is only its text.</summary>
    public static Node Link(string text, Action? onClick = null) =>
        Text(text, Theme.Strong, Theme.DeepLilac).Named(text).Sized(height: Theme.TapSize).Tappable(onClick);

    /// <summary>Makes any node a button that swells under the pointer, dips when pressed, and clicks audibly.</summary>
    public static Node Tappable(this Node node, Action? onClick = null, Sound sound = Sound.UIButton) =>
        node.Reacting(null, onClick, sound);

    /// <summary>For the button that closes a popup.</summary>
    public static Node AnsweringEscape(this Node button) => button.Set(node => node.Get<Button>()!.AnswersEscape = true);

    /// <summary>For a step that is often taken several times: each click counts, that of a double click too.</summary>
    public static Node TakingQuickClicks(this Node button) => button.Set(node => node.Get<Button>()!.TakesQuickClicks = true);

    /// <summary>A pill that is selected or not; see <see cref="Ui.Chip"/>.</summary>
    public static Node Chip(string text, Action? onClick = null, Picture? icon = null) =>
        Row(12, icon is null ? null : Icon(icon, 44), Text(text, Theme.Label).OneLine().Bind(out Label label))
            .Named(text == "" ? "Chip" : text)
            .Padded(Insets.Symmetric(32, 0))
            .Sized(height: Theme.TapSize)
            .Filled(Theme.White, Box.Round)
            .Set(node => node.Add(new Chip(node.Get<Box>()!, label, node.Find<Image>())))
            .Tappable(onClick);

    /// <summary>A strip of tabs of which one is selected; see <see cref="TabStrip"/>.</summary>
    public static Node Tabs(Action<int> onSelected, params IReadOnlyList<string> titles)
    {
        var strip = new TabStrip(onSelected);
        var tabs = titles.Select((title, index) => Chip(title, () => strip.Select(index)).Padded(Insets.Symmetric(16, 0)).Flexible());
        var node = Row(0, tabs).Named("Tabs").Padded(8).Filled(Theme.PaleLilac, Box.Round);
        strip.Hold([.. node.FindAll<Chip>()]);
        return node.With(strip);
    }

    /// <summary>An on and off switch; see <see cref="Ui.Toggle"/>.</summary>
    public static Node Toggle(string name, bool isOn, Action<bool>? onChanged = null)
    {
        var knob = new Node("Knob").Square(56).Filled(Theme.White, Box.Round).Shadowed();
        var track = Layers(knob).Sized(128, 72).Filled(Theme.Disabled, Box.Round);
        var toggle = new Toggle(track.Get<Box>()!, knob, onChanged) { IsOn = isOn };
        return Layers(track).Named(name).Sized(128, Theme.TapSize).With(toggle).Tappable(toggle.Flip);
    }

    /// <summary>A progress bar; see <see cref="Slider"/>.</summary>
    public static Node Bar(Color? color = null, float height = 32)
    {
        var fill = color ?? Theme.Rose;
        var bar = new Node("Fill").With(new Box(fill.Lighter(0.25f), Box.Round) { BottomColor = fill }).Fill();
        return Layers(bar).Named("Bar").Sized(height: height).Filled(Theme.Line, Box.Round).With(new Slider(bar));
    }

    /// <summary>A line to type in, named after its placeholder; see <see cref="TextField"/>.</summary>
    public static Node Field(string placeholder, int characterLimit = 0, bool secret = false) =>
        Layers(
                Layers(
                    Text(placeholder, Theme.Body, Theme.SoftInk).AlignedLeft().OneLine().Fill().Bind(out Label hint),
                    Text("", Theme.Body).Fill().Bind(out Label text)).Clipped().Fill(Insets.Symmetric(32, 0)))
            .Named(placeholder)
            .Sized(height: Theme.ButtonHeight)
            .Filled(Theme.White, Theme.CardRadius)
            .Bordered(Theme.Lilac)
            .With(new TextField(text, hint) { Color = Theme.Rose, CharacterLimit = characterLimit, IsSecret = secret });

    private static Node Pill(this Node node, ButtonKind kind, Action? onClick, Sound sound = Sound.UIButton) =>
        node.Filled(kind.Fill, Box.Round).Reacting(kind, onClick, sound);

    private static Node Reacting(this Node node, ButtonKind? kind, Action? onClick, Sound sound)
    {
        var button = node.Add(new Button(() =>
        {
            Clicked?.Invoke(sound);
            onClick?.Invoke();
        }));
        return node.With(new ButtonLook(button, kind is null ? null : node.Get<Box>(), kind));
    }
}
