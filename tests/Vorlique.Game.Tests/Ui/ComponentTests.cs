/*
 * Tests single interface components on an otherwise plain sandbox stage. Place hangs a component
 * on a node marked with a Probe, and Probed finds it again through that mark in a later player.Do
 * or player.Get. In between, the tests let time pass or move the pointer, and they gather
 * callbacks in a list, so that a missing, extra or misplaced call shows.
 */
using System.Numerics;
using Vorlique.Engine;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tests.Ui;

public sealed class ComponentTests
{
    [Fact]
    public void ASlideThatIsTurnedBackNeverCompletes()
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() =>
        {
            Screen.SafeAreaInsets = new Insets(Bottom: 34);
            var panel = Place(new AppearDisappear { AppearedPosition = new(0, 200), ReactToNotch = Side.Bottom });
            panel.SetAppeared(Visibility.Full);
            // Starts the slide out; the callback would report its completion. The Toggle half a
            // second later turns it back before that.
            panel.Disappear(() => heard.Add("gone"));
        });
        player.Wait(0.5);
        player.Do(() => Probed<AppearDisappear>().Toggle());
        player.Wait(1.1);

        // The panel is back at its place: 200 from AppearedPosition plus the bottom inset of 34.
        Assert.Equal(234, player.Get(() => Probed<AppearDisappear>().Node.Y));
        Assert.Empty(heard);
    }

    [Fact]
    public void AStateWaitsItsTurnUnlessItInterrupts()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            var animator = Place(new TweenAnimator(
                new TweenData { Position = new(100, 0), PerformOnEnable = true },
                new TweenData { Alpha = 0 },
                new TweenData { Scale = new(2), DoNotWaitForComplete = true }));
            // State 0 is still running, so state 1 has to wait and the current state stays 0.
            // State 2 does not wait and takes over.
            animator.PerformTween(1);
            Assert.Equal(0, animator.GetCurrentTweenState());
            animator.PerformTween(2);
        });
        player.Wait(1.5);

        // X is still 0 because state 0 was interrupted before any time had passed, and the opacity
        // is still 1 because the waiting state 1 was dropped. Only the scale of state 2 arrived.
        Assert.Equal((0, 1, 2), player.Get(() => Probed<Probe>().Node is var node ? (node.X, node.Opacity, node.Scale.X) : default));
    }

    [Fact]
    public void ATutorialPulseRunsOnlyAtItsCheckpoint()
    {
        using var player = Sandbox.Start();
        player.Do(() =>
        {
            Place(new PulseOnTutorialState(TutorialStatus.IconPicked));
            // Set after the component is placed, so the pulse has to start on a change of status.
            TutorialState.TutorialStatus = TutorialStatus.IconPicked;
        });
        player.Until(() => Probed<Probe>().Node.Scale.X > 1.04f, seconds: 1);

        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.Finish);
        player.Wait(0.2);

        // The scale must be back at exactly 1, not stopped somewhere within a pulse.
        Assert.Equal(1, player.Get(() => Probed<Probe>().Node.Scale.X));
    }

    [Fact]
    public void TheGridReportsTheCellsInViewAsItScrolls()
    {
        using var player = Sandbox.Start();
        var reports = new List<string>();
        player.Do(() =>
        {
            var grid = new CustomGridLayout(new(200, 250), new(10, 20), Insets.Symmetric(20, 30)) { ActiveChildrenFromSides = 0 };
            var content = new Node().At(Anchor.Left).With(grid);
            var view = Place(new ScrollView(Axis.Horizontal, content));
            view.Node.Sized(300, 580).Holding(content);
            // Subscribed before Setup, which would otherwise send its first report unheard.
            grid.OnActivePositionIndexesChanged += indexes => reports.Add(string.Join(' ', indexes));

            grid.Setup(5);

            // Five cells in two rows need three columns: 3 × 200 wide, 2 × 10 between and 2 × 20
            // at the sides make 660.
            Assert.Equal(new Vector2(660, 580), content.Size);
            // Cells 0 and 1 share a column centred at 20 + 100 = 120. Cell 4 is two columns
            // further on, at 120 + 2 × 210 = 540.
            Assert.Equal([new(120, 390), new(120, 130), new(540, 390)], new[] { 0, 1, 4 }.Select(grid.GetAnchoredPositionAtIndex));
            view.NormalizedPosition = 0.5f;
        });
        player.Wait(0.2);

        // The column centres are at 120, 330 and 540. The view first shows 0 to 300, which holds
        // the centre of cells 0 and 1. Halfway it shows 180 to 480, which holds that of cells 2
        // and 3.
        Assert.Equal(["0 1", "2 3"], reports);
    }

    /// <summary>
    /// 110 pixels count and 100 do not. The last case moves about 141 pixels diagonally and still
    /// gives nothing, so each axis is measured by itself. When both axes move equally far, as in
    /// the second case, the sideways direction wins.
    /// </summary>
    [Theory]
    [InlineData(110, -50, "Right")]
    [InlineData(-125, -125, "Left")]
    [InlineData(30, -130, "Up")]
    [InlineData(100, 100, null)]
    public void ASwipeCountsFromAFifthOfTheScreensWidth(float pixelsRight, float pixelsDown, string? direction)
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        // One callback for each direction, all on the same node, so a swipe that fires two of them
        // would show up in the list.
        player.Do(() => Stage.Add(new Node().With(new ActionOnSwipe(
            [.. Enum.GetValues<Direction>().Select(way => new ActionAndSwipeDirection(way, () => heard.Add(way.ToString())))]))));

        player.Press(270, 480);
        player.MoveTo(270 + pixelsRight, 480 + pixelsDown);
        player.Wait(0.2);
        player.Release();

        Assert.Equal(direction is null ? [] : [direction], heard);
    }

    [Theory]
    [InlineData(1.3, "clicked")]
    [InlineData(4, "held")]
    public void APressIsAClickOrAHoldButNeverBoth(double seconds, string outcome)
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() => Stage.Add(new Node()
            .With(new Button(() => heard.Add("clicked")))
            .With(new ExtendedTriggerHold(() => heard.Add("held")))));

        player.Press(270, 480);
        player.Wait(seconds);
        player.Release();
        // Leaves time for a late second callback, which would make the list longer than the one
        // expected outcome.
        player.Wait(1);

        Assert.Equal([outcome], heard);
    }

    /// <summary>
    /// Adds the probe before the component and returns the component. Call it once per test, since
    /// Probed takes the first probe it finds.
    /// </summary>
    private static T Place<T>(T component)
        where T : Component => Stage.Add(new Node()).AddChild(new Node().With(new Probe())).Add(component);

    private static T Probed<T>()
        where T : Component => Stage.Find<Probe>()!.Node.Get<T>()!;

    /// <summary>
    /// Has no behaviour; it marks the node under test, and being private it cannot be on a node
    /// that the game built.
    /// </summary>
    private sealed class Probe : Component;
}
