/*
 * Checks tweens, delayed calls, eases and curves. Tweens are started on shown nodes and time is
 * moved on by Seconds or Frames, while eases and curves are evaluated directly.
 */
namespace Vorlique.Engine.Tests;

public sealed class TweenTests : EngineTest
{
    [Fact]
    public void ATweenRunsOnAHiddenNodeFromWhereItIsWhenTheDelayEnds()
    {
        var node = Show(new Node().Hidden());
        int id = node.MoveTo(new Vector2(200, 0), 1).After(1).Then(() => Heard.Add("done"));
        Seconds(0.5f);
        Assert.True(Tween.IsRunning(id) && Tween.IsRunning(node));

        // Changes the position during the delay. The move has to start from 100, so half-way
        // through, at 1.5 seconds, it stands at 150.
        node.X = 100;
        Seconds(1);
        Assert.Equal(150, node.X, tolerance: 2);

        Seconds(0.6f);
        Assert.Equal((200, false), (node.X, Tween.IsRunning(id)));
        Assert.Equal(["done"], Heard);
    }

    [Fact]
    public void OnlyFinishingOrAskingForItCallsTheCompletionAndStoppingANodeLeavesItsDelayedCalls()
    {
        var (kept, doomed) = (Show(new Node()), Show(new Node()));
        int stale = Tween.Delay(kept, 0, () => Heard.Add("instant"));
        Tween.Delay(doomed, 0.5f, () => Heard.Add("destroyed"));
        Tween.Cancel(Tween.Delay(kept, 0.5f, () => Heard.Add("cancelled")));
        Frames();
        doomed.Destroy();

        Tween.Delay(kept, 1.5f, () => Heard.Add("called"));
        kept.FadeTo(0, 9).Then(() => Heard.Add("forced"));
        // The first id belongs to a call that has already run, and the others to none. Cancelling
        // them must not touch the tweens in progress.
        Array.ForEach([stale, 0, -1], id => Tween.Cancel(id));
        Seconds(1);
        // Completes the fade early, which calls its completion, but leaves the 1.5-second call to
        // run in its own time.
        Tween.CancelAll(kept, complete: true);
        Seconds(1);

        Assert.Equal(["instant", "forced", "called"], Heard);
    }

    /// <summary>
    /// Goes through the public fields by reflection, so a new ease is covered without a change
    /// here.
    /// </summary>
    [Fact]
    public void EveryEaseLeadsFromStartToEnd() => Assert.All(typeof(Ease).GetFields(), field =>
    {
        var ease = (Ease)field.GetValue(null)!;
        Assert.Equal(0, ease.Evaluate(0), tolerance: 0.0001f);
        Assert.Equal(1, ease.Evaluate(1), tolerance: 0.0001f);
    });

    [Fact]
    public void ACurveThroughRisingKeysNeverFalls()
    {
        // The jump from 0.1 to 9 between two close keys tempts a smooth curve to overshoot.
        var curve = new Curve((0, 0), (1, 0.1f), (1.1f, 9), (5, 10));
        var samples = Enumerable.Range(-10, 520).Select(step => curve.Evaluate(step / 100f)).ToList();

        // Samples run from -0.1 to 5.09. Sorting leaves them as they are only if none falls, and
        // beyond the keys the end values hold.
        Assert.Equal(samples.Order(), samples);
        Assert.Equal((0, 10), (samples[0], samples[^1]));
    }
}
