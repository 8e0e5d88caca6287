namespace Vorlique.Engine;

internal sealed class Timekeeper(TimeProvider provider)
{
    private static readonly TimeSpan ShortestJump = TimeSpan.FromSeconds(5);

    private readonly long start = provider.GetTimestamp();
    private readonly PriorityQueue<TaskCompletionSource, (TimeSpan Due, long Number)> delays = new();
    private readonly List<TaskCompletionSource> due = [];
    private DateTimeOffset wallClockAtStart = provider.GetUtcNow();
    private TimeSpan lastFrame;
    private long millisecondsGiven;

    public float Delta { get; private set; }
    public long UnscaledMilliseconds { get; private set; }
    public double GameTime { get; private set; }
    public long FrameCount { get; private set; }
    public long DelaysMade { get; private set; }

    public TimeSpan Elapsed => provider.GetElapsedTime(start);

    /// <param name="suspended">A suspended game sees no frames, so the real time is kept for the first one that it sees again.</param>
    public void BeginFrame(bool suspended)
    {
        var now = Elapsed;
        Delta = MathF.Min((float)(now - lastFrame).TotalSeconds, Clock.MaxDelta);
        var milliseconds = (long)now.TotalMilliseconds;
        UnscaledMilliseconds = milliseconds - (suspended ? (long)lastFrame.TotalMilliseconds : millisecondsGiven);
        millisecondsGiven = suspended ? millisecondsGiven : milliseconds;
        lastFrame = now;
        GameTime += Delta;
        FrameCount++;
    }

    /// <summary>How far the wall clock has moved on its own since the last jump; null while that is too little to matter.</summary>
    public TimeSpan? TakeJump()
    {
        var jump = provider.GetUtcNow() - Elapsed - wallClockAtStart;
        if (jump.Duration() < ShortestJump)
        {
            return null;
        }

        wallClockAtStart += jump;
        return jump;
    }

    public Task Delay(TimeSpan span)
    {
        var delay = new TaskCompletionSource();
        delays.Enqueue(delay, (Elapsed + span, DelaysMade++));
        return delay.Task;
    }

    /// <param name="madeBefore">What <see cref="DelaysMade"/> was when the frame began. Younger delays wait for the next one.</param>
    public void CompleteDueDelays(long madeBefore)
    {
        var now = Elapsed;
        while (delays.TryPeek(out _, out var key) && key.Due <= now && key.Number < madeBefore)
        {
            due.Add(delays.Dequeue());
        }

        due.ForEach(static delay => delay.SetResult());
        due.Clear();
    }
}
