namespace Vorlique.Engine.Tests;

public sealed class InputTests : EngineTest
{
    private static readonly Vector2 Middle = new(540, 960);

    [Fact]
    public void AClickReachesOnlyTheFrontmostLiveButtonAndNeedsAReleaseOnIt()
    {
        Show(Clickable("back").Square(400));
        var front = Show(Clickable("front").Square(200));
        Tap(Middle);
        Drag(Middle, Middle + new Vector2(150, 0));
        front.Get<Button>()!.Interactable = false;
        Tap(Middle);
        Assert.Equal(["front"], Heard);

        front.Active = false;
        Tap(Middle);
        Show(new Node().With(new Box(Color.Clear) { BlocksPointer = true }).Fill());
        Tap(Middle);
        Assert.Equal(["front", "back"], Heard);
    }

    [Fact]
    public void DraggingAListScrollsOnWithoutClickingAndComesToRestInsideItsEnds()
    {
        var rows = new Node().With(new Column()).AlongTop()
            .Holding(Enumerable.Range(0, 20).Select(i => Clickable($"{i}").Sized(height: 100)));
        var list = Show(new Node().Sized(400, 600).Clipped().Holding(rows)).Add(new ScrollView(Axis.Vertical, rows));

        Drag(Middle, Middle + new Vector2(0, 120));
        Assert.Empty(Heard);
        Seconds(3);
        Assert.InRange(list.Offset, 250, list.Range);

        Runtime.Input.Wheel(new Vector2(0, -50));
        Seconds(2);
        Assert.Equal(0, list.NormalizedPosition, tolerance: 0.001f);

        Drag(Middle, Middle + new Vector2(0, 280));
        Seconds(2);
        Tap(Middle + new Vector2(0, -250));
        Tap(Middle + new Vector2(0, 350));
        Assert.Equal(["19"], Heard);
    }

    [Fact]
    public void AFieldEditsWholeCharactersWithinItsLimitAndTellsWhatHappened()
    {
        var label = new Label("", new TextStyle(40), Color.Black);
        var field = Show(new Node().Sized(600, 100).Holding(new Node().With(label).Fill()))
            .Add(new TextField(label) { CharacterLimit = 6 });
        field.Changed += Heard.Add;
        field.EditEnded += text => Heard.Add($"ended {text}");
        Clipboard = "<b>\n😀😀";

        Tap(Middle);
        Runtime.Input.Type("a😀");
        Runtime.Input.KeyDown(Key.Backspace);
        Runtime.Input.KeyDown(Key.Left, shift: true);
        Runtime.Input.KeyDown(Key.Paste);
        Frames();
        Assert.Equal("<b>😀", label.PlainText);

        Tap(Vector2.One);
        field.Enabled = false;
        field.Text = "set";
        Assert.Equal(["a😀", "a", "<b>😀", "ended <b>😀", "set"], Heard);
    }

    private Node Clickable(string name) => new Node(name).With(new Button(() => Heard.Add(name)));
}
