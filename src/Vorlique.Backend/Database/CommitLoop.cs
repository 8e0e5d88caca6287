using System.Diagnostics;
using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>
/// Runs all the backend's work one job at a time. Jobs that wait together share one commit, which is what makes durable writes
/// cheap, and nothing they have to say leaves the backend before that commit.
/// </summary>
internal sealed partial class CommitLoop : IDisposable
{
    /// <summary>
    /// Another server may always be in a job's way, so once in so many commits the loop waits for it. That holds up all other jobs.
    /// </summary>
    private const int CommitsPerWait = 16;

    /// <summary>The same for a light client's job, which must not wait as long as those who keep the others busy.</summary>
    private const int CommitsPerLightWait = 3;

    private const int FewestJobsAtOnce = 8;

    /// <summary>A commit takes no further job after this long, since its first job's answer waits for its last.</summary>
    private static readonly TimeSpan CommitLength = TimeSpan.FromMilliseconds(5);

    /// <summary>The same where jobs are fetched ahead: a round trip to the storage has been spent on them already.</summary>
    private static readonly TimeSpan DistantCommitLength = TimeSpan.FromMilliseconds(20);

    /// <summary>How soon an idle backend notices what another process wrote.</summary>
    private static readonly TimeSpan FeedInterval = TimeSpan.FromMilliseconds(200);

    /// <summary>A frozen server is in the way for less than this.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    /// <summary>Slow work gets few threads, or it would leave none to carry the clients' traffic.</summary>
    private readonly TaskScheduler slowWork =
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 4)).ConcurrentScheduler;

    private readonly FairQueue queue = new();
    private readonly Lane ownLane = new(isCharged: false);
    private readonly List<Action> afterCommit = [];
    private readonly Lock inlineGate = new();
    private readonly IStorage storage;
    private readonly TimeProvider time;
    private readonly ILogger log;
    private readonly Thread? worker;
    private bool draining;
    private int commits;

    /// <summary>As many as were done lately: to fetch ahead for others would only hold up the commit.</summary>
    private int jobsAtOnce = FewestJobsAtOnce;

    /// <summary>When the present commit began; 0 between two.</summary>
    private long begun;
    private volatile bool isFailing;

    public CommitLoop(IStorage storage, BackendOptions options)
    {
        this.storage = storage;
        (time, log) = (options.Time, options.Log);
        worker = options.Inline ? null : new Thread(Work) { Name = "Backend", IsBackground = true };
    }

    /// <summary>A commit failed, so whatever its jobs remembered outside the storage is no longer true.</summary>
    public event Action? CommitFailed;

    /// <summary>Raised inside the last commit, when all other jobs are done.</summary>
    public event Action? Stopping;

    /// <summary>The last commit failed, or the present one is stuck. An idle loop commits too, several times a second.</summary>
    public bool IsFailing => isFailing || (Volatile.Read(ref begun) is not 0 and var start && Stopwatch.GetElapsedTime(start) > Patience);

    public void Start() => worker?.Start();

    /// <summary>Queues a job of the backend's own.</summary>
    public void Post(Action run, Action<Exception> failed) => Post(new Job(ownLane, run, failed));

    /// <param name="isNext">It goes before the lane's other jobs.</param>
    public void Post(Job job, bool isNext = false)
    {
        if (queue.TryAdd(job, isNext))
        {
            DrainIfInline();
        }
        else
        {
            job.Failed(new ObjectDisposedException(nameof(BackendHost)));
        }
    }

    /// <summary>Inside a job: does slow work away from the loop, and goes on with its result before the lane's next job.</summary>
    public void Offload<T>(Func<T> slow, Func<T, Job> then, Lane lane)
    {
        queue.Hold(lane);
        if (worker is null)
        {
            Resume(then(slow()));
        }
        else
        {
            // One at a time for each address, so that nobody's sign-in waits behind many guesses of somebody else.
            var turns = lane.Household.SlowWork ??= new ConcurrentExclusiveSchedulerPair(slowWork, 1, maxItemsPerTask: 1).ExclusiveScheduler;
            Task.Factory.StartNew(() => Resume(then(slow())), CancellationToken.None, TaskCreationOptions.None, turns);
        }
    }

    /// <summary>Inside a job: lets its lane rest, and then goes on with the given job.</summary>
    public void Postpone(Job next, TimeSpan wait)
    {
        queue.Hold(next.Lane);
        Task.Delay(wait, time)
            .ContinueWith(_ => Resume(next), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    /// <summary>Inside a job: holds an action back until the job's commit is durable.</summary>
    public void AfterCommit(Action action) => afterCommit.Add(action);

    public void LookAtFeed() => queue.Nudge();

    /// <summary>Finishes the queued jobs and takes no more.</summary>
    public void Dispose()
    {
        queue.Close();
        worker?.Join();
        lock (inlineGate)
        {
            var last = new Job(new Lane(isCharged: false), () => Stopping?.Invoke(), _ => { });
            queue.Hold(last.Lane);
            draining = true;
            Commit(last, TimeSpan.Zero);
        }
    }

    [LoggerMessage(LogLevel.Error, "A commit failed; its clients are disconnected.")]
    private static partial void LogCommitFailed(ILogger log, Exception error);

    [LoggerMessage(LogLevel.Error, "{Reason} All clients are disconnected until it is back.")]
    private static partial void LogStorageLost(ILogger log, string reason);

    [LoggerMessage(LogLevel.Information, "Commits succeed again.")]
    private static partial void LogRecovered(ILogger log);

    [LoggerMessage(LogLevel.Error, "A reaction to a commit failed.")]
    private static partial void LogReactionFailed(ILogger log, Exception error);

    private Intent IntentOf(Job job)
    {
        var patience = queue.IsLight(job.Lane) ? CommitsPerLightWait : CommitsPerWait;
        var intent = job.Intent?.Invoke() ?? new(null, IsOverdue: true);
        return intent with { IsOverdue = intent.IsOverdue || (job.WasPutOff && commits % patience == 0) };
    }

    private void Resume(Job next)
    {
        queue.Release(next.Lane, next);
        DrainIfInline();
    }

    private void DrainIfInline()
    {
        if (worker is not null)
        {
            return;
        }

        lock (inlineGate)
        {
            if (draining)
            {
                return;
            }

            draining = true;
            try
            {
                while (queue.Take(TimeSpan.Zero) is { } job)
                {
                    Commit(job, TimeSpan.Zero);
                }
            }
            finally
            {
                draining = false;
            }
        }
    }

    private void Work()
    {
        while (!queue.IsFinished)
        {
            Commit(queue.Take(FeedInterval), storage.Lookahead == 0 ? CommitLength : DistantCommitLength);
        }
    }

    private void Commit(Job? first, TimeSpan length)
    {
        Volatile.Write(ref begun, Stopwatch.GetTimestamp());
        commits++;
        var waiting = Gather(first, length > TimeSpan.Zero ? Math.Min(storage.Lookahead, jobsAtOnce) : 0);
        List<Job> done = [];
        try
        {
            List<Intent> expected = storage.Lookahead == 0 ? [] : [.. waiting.Select(IntentOf)];
            storage.Begin(expected);

            // Or a job whose locks were waited for would often come too late, and have to wait again.
            RunJobs(waiting, done, expected.Exists(intent => intent.IsOverdue) ? Stopwatch.GetTimestamp() : begun, length);
            storage.Commit();
            Report(null);
        }
        catch (Exception error)
        {
            foreach (var job in waiting)
            {
                queue.Release(job.Lane);
                done.Add(job);
            }

            Report(error);
            afterCommit.Clear();
            afterCommit.Add(storage.Rollback);
            afterCommit.Add(() => CommitFailed?.Invoke());
            afterCommit.AddRange(done.Select(lost => new Action(() => lost.Failed(error))));
        }

        foreach (var action in afterCommit)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                LogReactionFailed(log, error);
            }
        }

        afterCommit.Clear();
        Volatile.Write(ref begun, 0);
    }

    private Queue<Job> Gather(Job? first, int atMost)
    {
        var jobs = new Queue<Job>();
        for (var job = first; job is not null; job = jobs.Count < atMost ? queue.Take(TimeSpan.Zero, queue.IsLight(first!.Lane)) : null)
        {
            jobs.Enqueue(job);
        }

        return jobs;
    }

    /// <summary>A job that throws stays among those waiting. Those that are put off, or too late, go back to the queue.</summary>
    private void RunJobs(Queue<Job> waiting, List<Job> done, long started, TimeSpan length)
    {
        var lightOnly = false;
        while (waiting.TryPeek(out var job))
        {
            // A light client's answer must not wait for a heavy one's job to end.
            lightOnly |= queue.IsLight(job.Lane);
            var again = Run(job);
            waiting.Dequeue();
            queue.Release(job.Lane, again);
            if (again is null)
            {
                done.Add(job);
            }

            // However long it took to fetch what the jobs need, there is time for one.
            if (done.Count > 0 && Stopwatch.GetElapsedTime(started) >= length)
            {
                break;
            }

            if (storage.Lookahead == 0 && queue.Take(TimeSpan.Zero, lightOnly) is { } next)
            {
                waiting.Enqueue(next);
            }
        }

        jobsAtOnce = waiting.Count > 0 ? Math.Max(FewestJobsAtOnce, done.Count) : 2 * Math.Min(jobsAtOnce, storage.Lookahead);
        while (waiting.TryDequeue(out var late))
        {
            queue.PutBack(late);
        }
    }

    /// <summary>Gives the job back when another server is in its way.</summary>
    private Job? Run(Job job)
    {
        try
        {
            if (storage.TryNext())
            {
                job.Run();
                return null;
            }
        }
        catch (PutOffException late)
        {
            job = job with { Intent = () => late.Intent };
        }

        return job with { WasPutOff = true };
    }

    /// <summary>An outage fails every commit, and gets one line at its start and one at its end.</summary>
    private void Report(Exception? error)
    {
        switch (error)
        {
            case null when isFailing:
                LogRecovered(log);
                break;
            case StorageException when !isFailing:
                LogStorageLost(log, error.Message);
                break;
            case not (null or StorageException):
                LogCommitFailed(log, error);
                break;
        }

        isFailing = error is not null;
    }
}
