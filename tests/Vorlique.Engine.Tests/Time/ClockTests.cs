/*
 * Checks how frame time is measured and how delays, posted work, routines and frame waits are
 * spread over frames. The tests move time themselves through Frames, Seconds or Time.Advance, so
 * nothing waits for a real clock.
 */
namespace Vorlique.Engine.Tests;

public sealed class ClockTests : EngineTest
{
    [Fact]
    public void RoundedFrameTimesAddUpToTheRealTimeAndOnlyGameTimeIsCapped()
    {
        var milliseconds = 0L;
        // Rounding each frame on its own must not drift. An error of a third of a millisecond per
        // frame would add up to 12 seconds here.
        for (var frame = 0; frame < 36_000; frame++)
        {
            Frames();
            milliseconds += Maths.RoundToInt(Clock.UnscaledDelta * 1000);
        }

        Assert.Equal(Clock.RealTime * 1000, milliseconds, tolerance: 1);

        Time.Advance(TimeSpan.FromHours(8));
        Runtime.Frame();
        // After an eight-hour gap the unscaled delta reports all 28,800 seconds, while the game's
        // delta stops at MaxDelta.
        Assert.Equal((8 * 3600, Clock.MaxDelta), (Clock.UnscaledDelta, Clock.Delta));
    }

    [Fact]
    public void DelaysAndPostedWorkArriveInALaterFrame()
    {
        async Task Work()
        {
            await Task.Yield();
            Heard.Add("posted");
            await Clock.Delay(100);
            Heard.Add("delayed");
        }

        Runtime.Invoke(() => Work().Forget());
        Assert.Empty(Heard);
        // The yield resumes in a later frame, and the 100 milliseconds count only from there. Six
        // frames are too few for both, eight are enough.
        Frames(6);
        Assert.Equal(["posted"], Heard);
        Frames(2);
        Assert.Equal(["posted", "delayed"], Heard);
    }

    [Fact]
    public void ARoutineStartsAtOnceAndDiesWhenItsNodeIsHiddenEvenBriefly()
    {
        IEnumerable<Wait> Steps()
        {
            Heard.Add("start");
            yield return Wait.Seconds(1);
            Heard.Add("second");
            yield return Wait.Frame;
            yield return Wait.Seconds(1);
            Heard.Add("never");
        }

        // The probe gets a list of its own, so its callbacks do not mix with the steps in Heard.
        var owner = Show(new Node()).Add(new Probe("", []));
        owner.Run(Steps());
        Seconds(0.9f);
        Assert.Equal(["start"], Heard);

        Seconds(0.2f);
        // Hidden and shown again within one frame, the node looks unchanged to the next frame, yet
        // the routine must be gone. Two more seconds would otherwise reach the last step.
        owner.Node.Active = false;
        owner.Node.Active = true;
        Seconds(2);
        Assert.Equal(["start", "second"], Heard);
    }

    [Fact]
    public void AWaitForTheNextFrameThatBeginsWithAClickOutlastsThatFrame()
    {
        Task? next = null;
        Show(new Node().Fill().With(new Button(() => next = Clock.NextFrame())));

        Tap(Vector2.One);
        // The click is handled inside a frame that Tap runs. A wait begun there means the frame
        // after it, not the one in progress.
        Assert.False(next!.IsCompleted);
        Frames();
        Assert.True(next.IsCompleted);
    }
}
