/*
 * Checks the order in which nodes and components wake, enable, tick, pause and die, and how
 * scenes, roots and routines behave around those moments. Most tests attach a Probe, which writes
 * its callbacks into the shared Heard list, and compare that list with the expected order. Heard
 * is cleared where the steps before are not of interest. Errors collects what failing callbacks
 * have logged.
 */
namespace Vorlique.Engine.Tests;

public sealed class LifecycleTests : EngineTest
{
    [Fact]
    public void ATreeWakesWhenPlacedAndGetsItsFirstFrameLater()
    {
        var tree = Probed("a").Holding(Probed("b"));
        Assert.Empty(Heard);

        Show(tree);
        // The whole tree wakes, parents first, before any of it is enabled.
        Assert.Equal(["a wake", "b wake", "a enable", "b enable"], Heard);

        Heard.Clear();
        Frames();
        tree.Destroy();
        // Both first-frame calls come before either ordinary frame. Destroying likewise disables
        // the whole tree before it destroys any of it.
        Assert.Equal(["a first", "b first", "a frame", "b frame", "a disable", "b disable", "a destroy", "b destroy"], Heard);
        // The child can still be reached after its destruction, and OrNull turns its dead
        // component into null.
        Assert.Null(tree.Children[0].Get<Probe>().OrNull());
    }

    [Fact]
    public void AComponentThatHidesItsNodeWhileWakingIsNotEnabledAndItsChildrenSleepOn()
    {
        var node = Show(new Node().With(new Probe("a", Heard) { Waking = probe => probe.Node.Active = false }).Holding(Probed("b")));
        Frames();
        // Hiding the node takes effect during the wake itself, so neither the enable nor the
        // child's wake follows.
        Assert.Equal(["a wake"], Heard);

        node.Active = true;
        // Waking happens once: a is only enabled now, while b catches up on its wake first.
        Assert.Equal(["a wake", "b wake", "a enable", "b enable"], Heard);
    }

    [Fact]
    public void AFailingOrSelfDestroyingComponentDoesNotCostTheOthersTheirFrame()
    {
        // One probe throws and the next removes its node while the frame is still going through
        // the components. The last must get its turn all the same.
        Show(new Node().With(new Probe("a", Heard) { Ticking = _ => throw new InvalidOperationException("boom") }));
        Show(new Node().With(new Probe("b", Heard) { Ticking = probe => probe.Node.Destroy() }));
        Show(Probed("c"));
        Frames();

        Assert.Contains("c frame", Heard);
        Assert.Contains("boom", Errors.Dequeue(), StringComparison.Ordinal);
    }

    [Fact]
    public void ASceneChangeKeepsKeptRootsOnTopAndAnnouncesItselfBetweenWakingAndTheFirstFrame()
    {
        Scenes.Register("One", () => Probed("one"));
        Scenes.Register("Two", () => Probed("two"));
        Scenes.Load("One");
        var fade = Stage.Keep(new Node(), order: 5);
        Scenes.Loaded += name => Heard.Add($"loaded {name}");
        // Drops what the first scene reported, so that the list starts with the change.
        Heard.Clear();

        Scenes.Load("Two");
        Frames();

        Assert.Equal(["one disable", "one destroy", "two wake", "two enable", "loaded Two", "two first", "two frame"], Heard);
        // The last child lies on top. The kept root survives the change and stays above the new
        // scene.
        Assert.Same(fade, Stage.Root.Children[^1]);
    }

    [Fact]
    public void ASuspendedGameStandsStillAndIsThenGivenTheRealTimeItMissed()
    {
        var game = Show(Probed("game"));
        Frames();
        Tween.Delay(game, 1, () => Heard.Add("tween"));
        Heard.Clear();

        Stage.Suspend(new Node());
        Seconds(5);
        Stage.Resume();
        Frames();

        // The one-second tween has not fired although five seconds passed. The game is caught up
        // only through the unscaled delta.
        Assert.Equal(["game pause", "game resume", "game frame"], Heard);
        Assert.InRange(Clock.UnscaledDelta, 5, 5.1f);
    }

    [Fact]
    public void ANodeCanChangeItsParentWithoutMovingOnScreen()
    {
        var node = Show(new Node().Square(100).At(Anchor.TopLeft, 40, -60));
        // A parent that is turned and doubled in size makes the node's local position, scale and
        // rotation all need converting.
        var turned = Show(new Node().Square(300).Set(n => (n.Scale, n.Rotation) = (new Vector2(2), 90)));
        var before = node.WorldRect;

        node.SetParent(turned, keepWorldPlacement: true);

        // The tolerance allows for rounding in the conversion.
        Assert.True(Vector2.Distance(before.Min, node.WorldRect.Min) < 0.01f && Vector2.Distance(before.Max, node.WorldRect.Max) < 0.01f);
    }

    [Fact]
    public void RootsAddedByAWakingSceneLieInTheirOrder()
    {
        Stage.Keep(new Node("fade"), order: 5);
        void AddRoots(Probe probe)
        {
            // These roots arrive while the scene's own root is still being added. The popup has
            // the same default order as the scene, so it goes right above it, below the hint that
            // was added earlier with order 3.
            Stage.Add(new Node("hint"), order: 3);
            Stage.Add(new Node("popup"));
        }

        Stage.Add(new Node("scene").With(new Probe("scene", Heard) { Waking = AddRoots }));

        Assert.Equal(["scene", "popup", "hint", "fade"], Stage.Root.Children.Select(root => root.Name));
    }

    [Fact]
    public void ASceneThatLeavesWhileWakingIsNotAnnouncedAfterItsSuccessor()
    {
        var announced = new List<string>();
        Scenes.Loaded += announced.Add;
        Scenes.Register("Gate", () => new Node().With(new Probe("gate", Heard) { Waking = _ => Scenes.Load("Map") }));
        Scenes.Register("Map", () => new Node());

        Scenes.Load("Gate");

        // Map is loaded while Gate is still waking. When control returns to the first Load, it
        // must not announce Gate after all.
        Assert.Equal(["Map"], announced);
    }

    [Fact]
    public void EveryCleanUpRunsAndMayStillMoveNodesInAndOutOfADyingTree()
    {
        var (rescued, late, shelter) = (new Node(), new Node(), Show(new Node()));
        var dying = Show(Probed("dying").Holding(rescued));
        var probe = dying.Get<Probe>()!;
        // The first clean-up fails, and the two after it must still run.
        probe.WhenDisabled(() => throw new InvalidOperationException("boom"));
        probe.WhenDisabled(() => rescued.SetParent(shelter));
        probe.WhenDisabled(() => late.SetParent(dying));

        dying.Destroy();

        Assert.Contains("boom", Errors.Dequeue(), StringComparison.Ordinal);
        // The node moved out in time survives, while the one moved in during the destruction dies
        // with the tree.
        Assert.Equal((true, false), (rescued.Exists(), late.Exists()));
    }

    [Fact]
    public void ARoutineEndsWithItsRemovedOwner()
    {
        var owner = Show(Probed("owner")).Get<Probe>()!;
        var routine = owner.Run([Wait.Seconds(9)]);

        // Removes only the component and leaves its node alive. The routine still has nine seconds
        // to wait, so it can only have ended through its owner.
        owner.Remove();

        Assert.False(routine.IsRunning);
    }

    /// <summary>
    /// The node and its probe share a name, and the probe writes to the test's Heard list.
    /// </summary>
    private Node Probed(string name) => new Node(name).With(new Probe(name, Heard));
}
