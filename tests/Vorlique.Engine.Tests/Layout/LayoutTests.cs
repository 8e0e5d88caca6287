/*
 * Checks layouts by the sizes and positions they give to child nodes. A test builds a small tree,
 * places it with Show and compares the geometry. It then changes something and lays out again, by
 * LayoutNow or by running frames, since the new sizes are read only after a layout pass.
 */
namespace Vorlique.Engine.Tests;

public sealed class LayoutTests : EngineTest
{
    [Fact]
    public void AFittingColumnFollowsItsWrappedTextAndSkipsHiddenChildren()
    {
        var label = new Label("Short", new TextStyle(40), Color.Black);
        var card = Show(new Node().With(new Column { Padding = 10, Spacing = 20 }).Sized(300).FitHeight()
            .Holding(new Node().With(label), new Node().Sized(height: 100).As(out var footer)));
        // One line of size-40 text is 52 high, so the card is 192.
        Assert.Equal(10 + 52 + 20 + 100 + 10, card.Height);

        label.Text = "A text that needs more than a single line";
        footer.Active = false;
        label.Node.LayoutNow();

        // The text now wraps to four lines. The inactive footer takes its spacing of 20 away along
        // with its height.
        Assert.Equal(10 + 4 * 52 + 10, card.Height);
        Assert.False(label.Overflows);
    }

    [Fact]
    public void FlexibleChildrenShareWhatIsLeftAndFollowTheWindow()
    {
        var row = Show(new Node().With(new Row { Spacing = 10 }).AlongTop(100, sideMargin: 30)
            .Holding(new Node().Square(100), new Node().Flexible(), new Node().Flexible(2)));
        // Of 1080, the margins take 60, the fixed child 100 and the gaps 20. The remaining 900 is
        // split 1 to 2.
        Assert.Equal([100, 300, 600], row.Children.Select(child => child.Width));

        Runtime.Resize(690, 960);
        Frames();

        Assert.Equal([100, 400, 800], row.Children.Select(child => child.Width));
        // A 690 by 960 window makes the root 1380 wide at a height of 1920, so the row ends 30
        // before that.
        Assert.Equal(1350, row.Children[2].WorldRect.Right);
    }

    [Fact]
    public void ACardFollowsAListThatGrowsAndAPictureThatArrivesLate()
    {
        var rows = new Node().With(new Column()).AlongTop();
        var list = new Node().With(new ScrollView(Axis.Vertical, rows)).Holding(rows);
        var card = Show(new Node().With(new Column()).Sized(200).FitHeight().Holding(list, new Node().With(new Image(), out var image)));
        File.WriteAllText(Path.Combine(Folder, "wide.svg"), """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 1"/>""");
        float HeightAfter(Action change)
        {
            // Settles the layout first, so that the change has to trigger a new one by itself.
            Frames();
            change();
            Frames();
            return card.Height;
        }

        Assert.Equal(300, HeightAfter(() => rows.AddChild(new Node().Sized(height: 300))));
        // The 4 to 1 picture is 50 high at the card's width of 200. Before it arrived, the image
        // took no height.
        Assert.Equal(350, HeightAfter(() => image.Picture = Picture.Load("wide")));
    }

    [Fact]
    public void GridsAndFlowsStartANewLineWhenOneIsFull()
    {
        Node Three(Layout layout) =>
            Show(new Node().With(layout).Sized(250).FitHeight().Holding(Enumerable.Range(0, 3).Select(_ => new Node().Sized(100, 50))));

        var (grid, flow) = (Three(new Grid { Columns = 2, Spacing = 10 }), Three(new Flow { Spacing = 10 }));

        // Positions are child centres measured from the top left, with y pointing up. Two columns
        // and a gap of 10 make cells 120 wide in 250, hence 60 and 190.
        Assert.Equal([new(60, -25), new(190, -25), new Vector2(60, -85)], grid.Children.Select(child => child.Position));
        // Flow keeps each child's own width of 100. A third would need 320 of the 250, so it
        // wraps.
        Assert.Equal([new(50, -25), new(160, -25), new Vector2(50, -85)], flow.Children.Select(child => child.Position));
        Assert.Equal((110, 110), (grid.Height, flow.Height));
    }
}
