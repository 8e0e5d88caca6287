using System.Diagnostics;
using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>
/// Runs all the backend's work one job at a time. Jobs that wait together share one commit, which is what makes durable writes
/// cheap, and nothing they have to say leaves the backend before that commit.
/// </summary>
internal sealed partial class CommitLoop : IDisposable
{
    /// <summary>A commit takes no further job after this long, since its first job's answer waits for its last.</summary>
    private static readonly TimeSpan CommitLength = TimeSpan.FromMilliseconds(5);

    /// <summary>How soon an idle backend notices what another process wrote.</summary>
    private static readonly TimeSpan FeedInterval = TimeSpan.FromMilliseconds(200);

    /// <summary>Slow work gets few threads, or it would leave none to carry the clients' traffic.</summary>
    private readonly TaskScheduler slowWork =
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 4)).ConcurrentScheduler;

    private readonly FairQueue queue = new();
    private readonly Lane ownLane = new();
    private readonly List<Action> afterCommit = [];
    private readonly HashSet<Touch> changed = [];
    private readonly Lock inlineGate = new();
    private readonly IStorage storage;
    private readonly ILogger log;
    private readonly Thread? worker;
    private bool draining;

    public CommitLoop(IStorage storage, bool inline, ILogger log)
    {
        this.storage = storage;
        this.log = log;
        worker = inline ? null : new Thread(Work) { Name = "Backend", IsBackground = true };
    }

    /// <summary>Another process changed these nodes.</summary>
    public event Action<IReadOnlyList<Touch>>? ChangedElsewhere;

    /// <summary>A commit failed, so whatever its jobs remembered outside the storage is no longer true.</summary>
    public event Action? CommitFailed;

    /// <summary>Raised inside the last commit, when all other jobs are done.</summary>
    public event Action? Stopping;

    /// <summary>A lane for a connection. An inline backend has just one, so that its order owes nothing to the clock.</summary>
    public Lane NewLane() => worker is null ? ownLane : new Lane();

    public void Start() => worker?.Start();

    /// <summary>Queues a job, by default among the backend's own.</summary>
    /// <param name="failed">Called when its commit fails or the backend has stopped.</param>
    public void Post(Action run, Action<Exception> failed, Lane? lane = null)
    {
        if (!queue.TryAdd(new Job(lane ?? ownLane, run, failed)))
        {
            failed(new ObjectDisposedException(nameof(BackendHost)));
        }
        else if (worker is null)
        {
            Drain();
        }
    }

    /// <summary>Inside a job: does slow work away from the loop, and goes on with its result before the lane's next job.</summary>
    public void Offload<T>(Lane lane, Func<T> slow, Action<T> then, Action<Exception> failed)
    {
        queue.Hold(lane);
        if (worker is null)
        {
            Run();
        }
        else
        {
            Task.Factory.StartNew(Run, CancellationToken.None, TaskCreationOptions.None, slowWork);
        }

        void Run()
        {
            var result = slow();
            queue.Release(lane, TimeSpan.Zero, new Job(lane, () => then(result), failed));
        }
    }

    /// <summary>Inside a job: holds an action back until the job's commit is durable.</summary>
    public void AfterCommit(Action action) => afterCommit.Add(action);

    /// <summary>Inside a job: notes a changed node for other processes.</summary>
    public void Publish(Touch touch) => changed.Add(touch);

    /// <summary>Finishes the queued jobs and takes no more.</summary>
    public void Dispose()
    {
        queue.Close();
        worker?.Join();
        lock (inlineGate)
        {
            var last = new Job(new Lane(), () => Stopping?.Invoke(), _ => { });
            queue.Hold(last.Lane);
            Commit(last, TimeSpan.Zero);
        }
    }

    [LoggerMessage(LogLevel.Error, "A commit failed; its clients are disconnected.")]
    private static partial void LogCommitFailed(ILogger log, Exception error);

    [LoggerMessage(LogLevel.Error, "A reaction to a commit failed.")]
    private static partial void LogReactionFailed(ILogger log, Exception error);

    private void Drain()
    {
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
            Commit(queue.Take(FeedInterval), CommitLength);
        }
    }

    private void Commit(Job? job, TimeSpan length)
    {
        List<Job> done = [];
        try
        {
            if (storage.Begin() is { Count: > 0 } elsewhere)
            {
                ChangedElsewhere?.Invoke(elsewhere);
            }

            for (var taken = TimeSpan.Zero; job is not null; job = taken < length ? queue.Take(TimeSpan.Zero) : null)
            {
                var started = Stopwatch.GetTimestamp();
                job.Run();
                var took = Stopwatch.GetElapsedTime(started);
                queue.Release(job.Lane, took);
                done.Add(job);
                taken += took;
            }

            storage.Commit(changed);
        }
        catch (Exception error)
        {
            if (job is not null)
            {
                queue.Release(job.Lane, TimeSpan.Zero);
                done.Add(job);
            }

            LogCommitFailed(log, error);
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
        changed.Clear();
    }
}
