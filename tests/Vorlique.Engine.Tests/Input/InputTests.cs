/*
 * Drives buttons, lists and text fields with raw pointer and key events and records in Heard what
 * they report. Points are given in screen units with y upwards and turned into window points by
 * ToWindow. Nodes are shown in the middle unless moved, and later ones lie in front. Input takes
 * effect as frames run, so the number of frames between events decides whether taps count as quick
 * ones.
 */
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
        // The release lies 150 from the middle, outside the front button's half width of 100 but
        // still over the back one, and must click neither.
        Drag(Middle, Middle + new Vector2(150, 0));
        front.Get<Button>()!.Interactable = false;
        // A disabled button still catches the tap, so nothing reaches the one behind it.
        Tap(Middle);
        Assert.Equal(["front"], Heard);

        front.Active = false;
        Seconds(1);
        Tap(Middle);
        // The box is invisible, yet it stops the pointer, so "back" is not heard a second time.
        Show(new Node().With(new Box(Color.Clear) { BlocksPointer = true }).Fill());
        Tap(Middle);
        Assert.Equal(["front", "back"], Heard);
    }

    [Fact]
    public void ADoubleOrTripleClickCountsOnceAndNotForWhatItHasBrought()
    {
        var first = Show(Clickable("first").Square(400));
        first.Get<Button>()!.Clicked += () => Show(Clickable("next").Square(400));
        // The first tap brings up "next" under the finger; the other two follow too quickly to
        // count for either button.
        TapEvery(0.2f, times: 3);
        Assert.Equal(["first"], Heard);

        Seconds(1);
        TapEvery(0.5f, times: 2);
        // Taps half a second apart both counted. Of these two, the first counts and the second,
        // 0.2 seconds later and 50 units away, does not, which makes three in total.
        TapEvery(0.2f, times: 2, shift: 50);
        Assert.Equal(["first", "next", "next", "next"], Heard);

        Seconds(1);
        Show(Clickable("step").Square(400)).Get<Button>()!.TakesQuickClicks = true;
        TapEvery(0.2f, times: 3);
        Assert.Equal(["step", "step", "step"], Heard[^3..]);
    }

    [Fact]
    public void EscapeLeavesTheFieldAndThenClicksTheFrontmostButtonThatAnswersIt()
    {
        var (window, popup) = (Show(Clickable("window").Square(400)), Show(Clickable("popup").Square(400)));
        var (covered, field) = (Show(Clickable("covered").Square(50)), ShowField(out _));
        // Puts the small button wholly beneath the field and both clear of the other two, so
        // Escape has to pass over it although it lies in front of them.
        covered.Y = field.Node.Y = -400;
        Array.ForEach([window, popup, covered], node => node.Get<Button>()!.AnswersEscape = true);
        popup.Get<Button>()!.Clicked += () => popup.Active = false;
        field.Focus();
        // The first Escape leaves the field, the second clicks the popup, which hides itself, and
        // the third reaches the window.
        for (var i = 0; i < 3; i++)
        {
            Runtime.Input.KeyDown(Key.Escape);
            Frames();
        }

        Assert.False(field.IsFocused);
        Assert.Equal(["popup", "window"], Heard);
    }

    [Fact]
    public void TapsThatGoOnAreNoDoubleClickAndReachWhatComesNext()
    {
        ShowNext();
        TapEvery(0.4f, times: 7);
        // Taps 1, 3, 5 and 7 count. Those between come 0.4 seconds after a new popup appeared and
        // are ignored, but do not delay the next one.
        Assert.Equal(4, Heard.Count);

        void ShowNext() => Show(Clickable("popup").Square(400)).Get<Button>()!.Clicked += ShowNext;
    }

    [Theory]
    [InlineData(0.15f, false, 2)]
    [InlineData(0.3f, false, 4)]
    [InlineData(0.3f, true, 4)]
    public void QuickTapsCountForEachRowThatMovesUpUnderTheFinger(float seconds, bool reusesRows, int expected)
    {
        var list = ShowList();
        foreach (var row in list.Content.Children)
        {
            row.Get<Button>()!.Clicked += () =>
            {
                // Hiding the row lets the next one move up. With reusesRows it is live again at
                // once, as in a list that fills the same row with new content.
                row.Active = false;
                row.Active = reusesRows;
            };
        }

        TapEvery(seconds, times: 4);
        Assert.Equal(expected, Heard.Count);
    }

    [Fact]
    public void APauseEndsThePressThatItInterrupts()
    {
        Show(Clickable("button").Square(400));
        Runtime.Input.PointerDown(Runtime.ToWindow(Middle));
        Frames();
        Runtime.SetPaused(true);
        Runtime.SetPaused(false);
        Runtime.Input.PointerUp(Runtime.ToWindow(Middle));
        Frames();
        Assert.Empty(Heard);

        Tap(Middle);
        Assert.Equal(["button"], Heard);
    }

    [Fact]
    public void DraggingAListScrollsOnWithoutClickingAndComesToRestInsideItsEnds()
    {
        var list = ShowList();

        Drag(Middle, Middle + new Vector2(0, 120));
        Assert.Empty(Heard);
        Seconds(3);
        // The list rolls on well past the 120 units of the drag. Its range is 20 rows of 100 less
        // the 600 in view, 1400.
        Assert.InRange(list.Offset, 250, list.Range);

        Runtime.Input.Wheel(new Vector2(0, -50));
        Seconds(2);
        Assert.Equal(0, list.NormalizedPosition, tolerance: 0.001f);

        // The list is already at its end, so this pulls it beyond, and the wait lets it come back.
        Drag(Middle, Middle + new Vector2(0, 280));
        Seconds(2);
        // Row 19 fills the lowest 100 units of the view, 200 to 300 below the middle. The second
        // tap, 350 above, falls outside the clip, where a row must not answer.
        Tap(Middle + new Vector2(0, -250));
        Tap(Middle + new Vector2(0, 350));
        Assert.Equal(["19"], Heard);
    }

    [Fact]
    public void AFieldEditsWholeCharactersWithinItsLimitAndTellsWhatHappened()
    {
        var field = ShowField(out var label);
        field.CharacterLimit = 6;
        field.Changed += Heard.Add;
        field.EditEnded += text => Heard.Add($"ended {text}");
        // Pasting drops the line break. "<b>" and one emoji make 5 of 6 UTF-16 units; the second
        // emoji needs two more and is left out whole.
        Clipboard = "<b>\n😀😀";

        Tap(Middle);
        Runtime.Input.Type("a😀");
        Runtime.Input.KeyDown(Key.Backspace);
        // Selects the remaining "a", so the paste replaces it.
        Runtime.Input.KeyDown(Key.Left, shift: true);
        Runtime.Input.KeyDown(Key.Paste);
        Frames();
        Assert.Equal("<b>😀", label.PlainText);

        // A tap in the corner takes the focus away and ends the edit. Text set by code afterwards
        // raises Changed but not EditEnded.
        Tap(Vector2.One);
        field.Enabled = false;
        field.Text = "set";
        Assert.Equal(["a😀", "a", "<b>😀", "ended <b>😀", "set"], Heard);
    }

    [Fact]
    public void AHeldButtonIsClickedAfterItShrinksAwayButNotAfterItIsCovered()
    {
        var button = Show(Clickable("button").Square(200));
        void HoldWhile(Action change, Vector2 point)
        {
            Runtime.Input.PointerDown(Runtime.ToWindow(point));
            Frames();
            change();
            Runtime.Input.PointerUp(Runtime.ToWindow(point));
            Frames();
        }

        // At half size the button reaches 50 from its middle, so the pointer at 90 is no longer
        // over it when released.
        HoldWhile(() => button.Scale = new Vector2(0.5f), Middle + new Vector2(90, 0));
        HoldWhile(() => Show(new Node().With(new Box(Color.Clear) { BlocksPointer = true }).Fill()), Middle);

        Assert.Equal(["button"], Heard);
    }

    [Fact]
    public void AClickShorterThanAFrameIsStillSeenAsDown()
    {
        Show(Clickable("button").Square(200));
        Runtime.Input.PointerDown(Runtime.ToWindow(Middle));
        Runtime.Input.PointerUp(Runtime.ToWindow(Middle));

        // Press and release both came before this frame. It shows the pointer down, and the click
        // is heard by the end of the next.
        Frames();
        Assert.True(Pointer.IsDown);
        Frames();
        Assert.Equal(["button"], Heard);
    }

    [Fact]
    public void APressCatchesAFlyingListWithoutClickingTheRowUnderIt()
    {
        var list = ShowList();
        Drag(Middle, Middle + new Vector2(0, 200));
        // Read while the list is still moving; the press must stop it here, before another frame
        // carries it on.
        var caughtAt = list.Offset;

        Tap(Middle);
        Seconds(1);

        Assert.Equal(caughtAt, list.Offset);
        Assert.Empty(Heard);
    }

    [Fact]
    public void ALongTextSlidesToShowTheCaretAndSlidesBackAsItIsErased()
    {
        var field = ShowField(out var label);
        field.Focus();
        Runtime.Input.Type(new string('m', 40));
        Frames();
        // The shift is negative by as much as the text is too long, so the text's end meets the
        // field's right edge. Five letters fit, and the shift returns to 0.
        Assert.Equal(field.Node.Width, label.MeasureWidth() + label.Node.Shift.X, tolerance: 6f);

        for (var i = 0; i < 35; i++)
        {
            Runtime.Input.KeyDown(Key.Backspace);
        }

        Frames();
        Assert.Equal(0, label.Node.Shift.X);
    }

    [Fact]
    public void TabGoesRoundTheFieldsThatAreNotCovered()
    {
        // The first two fields both lie in the middle, the later one on top, and the third is
        // moved clear of them.
        var (covered, first, second) = (ShowField(out _), ShowField(out _), ShowField(out _));
        second.Node.Y = -200;
        first.Focus();
        TextField? AfterTab()
        {
            Runtime.Input.KeyDown(Key.Tab);
            Frames();
            return Runtime.Input.Focus;
        }

        Assert.Equal([second, first], [AfterTab(), AfterTab()]);
        Assert.False(covered.IsFocused);
    }

    /// <summary>
    /// The typed "|" marks the caret. A word goes together with the spaces after it, adjoining
    /// emoji go as one, and Right stops before the comma, which Delete then removes alone. A secret
    /// field is erased whole, as stopping at the space would reveal where its words end.
    /// </summary>
    [Theory]
    [InlineData("I don't know  ", false, "I don't |", Key.Backspace)]
    [InlineData("I don't know", false, "I |don't know", Key.Left, Key.Left)]
    [InlineData("Hi, café 😀❤️", false, "Hi, café |", Key.Backspace)]
    [InlineData("Hi, you", false, "Hi| you", Key.Home, Key.Right, Key.Delete)]
    [InlineData("open sesame", true, "|", Key.Backspace)]
    public void KeysGoByWordsButGiveNoSecretsAway(string text, bool secret, string withCaret, params Key[] keys)
    {
        var field = ShowField(out _);
        (field.Text, field.IsSecret) = (text, secret);
        field.Focus();

        Array.ForEach(keys, key => Runtime.Input.KeyDown(key, byWord: true));
        Runtime.Input.Type("|");
        Frames();

        Assert.Equal(withCaret, field.Text);
    }

    [Theory]
    [InlineData(2, "| dress")]
    [InlineData(3, "|")]
    public void ADoubleClickSelectsAWordAndAThirdClickEverything(int clicks, string afterTyping)
    {
        var field = ShowField(out _);
        field.Text = "lovely dress";

        for (var i = 0; i < clicks; i++)
        {
            // The point is 50 units from the field's left edge, on "lovely". Taps follow one
            // another within 8 frames, quickly enough to count as one multiple click.
            Tap(Middle - new Vector2(250, 0));
        }

        Runtime.Input.Type("|");
        Frames();
        Assert.Equal(afterTyping, field.Text);
    }

    [Theory]
    [InlineData(0, "|")]
    [InlineData(1, "|")]
    [InlineData(2, "Stacy|")]
    public void ASuggestionIsReplacedByTypingUntilASecondClickPlacesTheCaret(int clicks, string afterTyping)
    {
        var field = ShowField(out _);
        field.Suggest("Stacy");

        for (var i = 0; i < clicks; i++)
        {
            // This lies to the right of the short text, so a placed caret lands at its end. The
            // second's wait keeps two clicks from selecting a word.
            Tap(Middle + new Vector2(250, 0));
            Seconds(1);
        }

        Runtime.Input.Type("|");
        Frames();
        Assert.Equal(afterTyping, field.Text);
    }

    [Fact]
    public void AScrollBarsThumbIsDraggedFromWhereItIsHeldAndFetchedByAPressBesideIt()
    {
        var list = ShowList();
        list.Node.AddChild(new Node().Sized(30, 600).At(Anchor.Right).With(new ScrollBar(list)));
        // Measures down from the top of the bar, which stands along the list's right edge.
        Vector2 Down(float distance) => Middle + new Vector2(185, 300 - distance);

        // The thumb is 180 long and has 420 to travel, for 1,400 of the list.
        Runtime.Input.PointerDown(Runtime.ToWindow(Down(20)));
        Frames();
        Assert.Equal(0, list.Offset);
        // The thumb is held 20 below its top and released at 230, so it travels 210 of 420, half
        // the range. The pointer may stray 150 to the side meanwhile.
        Runtime.Input.PointerUp(Runtime.ToWindow(Down(230) - new Vector2(150, 0)));
        Frames(30);
        Assert.Equal(700, list.Offset, tolerance: 1f);

        Tap(Down(590));
        Assert.Equal(1400, list.Offset, tolerance: 1f);
        Assert.Empty(Heard);
    }

    private static TextField ShowField(out Label label)
    {
        label = new Label("", new TextStyle(40), Color.Black);
        return Show(new Node().Sized(600, 100).Holding(new Node().With(label).Fill())).Add(new TextField(label));
    }

    private void TapEvery(float seconds, int times, float shift = 0)
    {
        for (var tap = 0; tap < times; tap++)
        {
            var point = Runtime.ToWindow(Middle + new Vector2(tap * shift, 0));
            Runtime.Input.PointerDown(point);
            Frames();
            Runtime.Input.PointerUp(point);
            // The press took one frame, so the remainder makes presses start exactly the given
            // time apart: 0.2 seconds is 1 + 11 frames.
            Frames((int)MathF.Round(seconds * 60) - 1);
        }
    }

    private ScrollView ShowList()
    {
        var rows = new Node().With(new Column()).AlongTop()
            .Holding(Enumerable.Range(0, 20).Select(i => Clickable($"{i}").Sized(height: 100)));
        return Show(new Node().Sized(400, 600).Clipped().Holding(rows)).Add(new ScrollView(Axis.Vertical, rows));
    }

    private Node Clickable(string name) => new Node(name).With(new Button(() => Heard.Add(name)));
}
