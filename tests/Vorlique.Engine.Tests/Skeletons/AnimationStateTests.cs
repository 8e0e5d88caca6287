/*
 * Steps an AnimationState by hand, without an engine or a skeleton, to check completion events,
 * queueing and dropping of animations. The two animations have no bones, so only their lengths of
 * 1 and 2 seconds matter.
 */
namespace Vorlique.Engine.Tests;

public sealed class AnimationStateTests
{
    private static readonly SkeletalAnimation Wave = new("wave", 1, []);
    private static readonly SkeletalAnimation Rest = new("rest", 2, []);

    private readonly AnimationState state = new();

    [Theory]
    [InlineData(false, 1, 1f)]
    [InlineData(true, 3, 0.5f)]
    public void EveryPassCompletesEvenWithinOneLongStep(bool loop, int passes, float time)
    {
        var completed = 0;
        state.SetAnimation(Wave, loop).Complete += _ => completed++;

        // In 3.5 seconds the looping one-second animation completes three passes and stands at
        // 0.5. Without looping it completes once and stays at 1. The empty update afterwards must
        // not complete anything again.
        state.Update(3.5f);
        state.Update(0);

        Assert.Equal((passes, time), (completed, state.Current!.Time));
    }

    [Fact]
    public void AChainThatQueuesFromItsHandlersFollowsEachLoopAfterOnePass()
    {
        List<string> ended = [];
        void QueueNext(TrackEntry entry)
        {
            // Entries loop, so a handler left in place could queue again on a later pass.
            entry.Complete -= QueueNext;
            ended.Add(entry.Animation.Name);
            state.AddAnimation(entry.Animation == Wave ? Rest : Wave, loop: true).Complete += QueueNext;
        }

        state.SetAnimation(Wave, loop: true).Complete += QueueNext;
        // One step crosses three ends, at 1, 3 and 4 seconds, and leaves 0.25 for the second Rest.
        // Time left over from one entry has to carry into the next.
        state.Update(4.25f);

        Assert.Equal(["wave", "rest", "wave"], ended);
        Assert.Equal((Rest, 0.25f), (state.Current!.Animation, state.Current.Time));
    }

    [Fact]
    public void SettingOrClearingDropsTheQueue()
    {
        state.SetAnimation(Wave, loop: false);
        state.AddAnimation(Rest, loop: true);
        var replacement = state.SetAnimation(Wave, loop: false);
        state.Update(5);
        // Rest was queued behind the first entry and went with it, so the finished replacement
        // stays current.
        Assert.Same(replacement, state.Current);

        // Clearing from inside a handler must also drop the Rest that is queued behind, even
        // though the same update still has time left.
        state.AddAnimation(Wave, loop: true).Complete += _ => state.ClearTracks();
        state.AddAnimation(Rest, loop: true);
        state.Update(5);
        Assert.Null(state.Current);
    }
}
