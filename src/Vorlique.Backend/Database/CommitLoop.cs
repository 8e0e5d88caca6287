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
    private readonly Lane ownLane = new(isCharged: false);
    private readonly List<Action> afterCommit = [];
    private readonly List<Touch> changed = [];
    private readonly Lock inlineGate = new();
    private readonly IStorage storage;
    private readonly TimeProvider time;
    private readonly ILogger log;
    private readonly Thread? worker;
    private bool draining;

    public CommitLoop(IStorage storage, BackendOptions options)
    {
        this.storage = storage;
        (time, log) = (options.Time, options.Log);
        worker = options.Inline ? null : new Thread(Work) { Name = "Backend", IsBackground = true };
    }

    /// <summary>Another process changed these nodes.</summary>
    public event Action<IReadOnlyList<Touch>>? ChangedElsewhere;

    /// <summary>A commit failed, so whatever its jobs remembered outside the storage is no longer true.</summary>
    public event Action? CommitFailed;

    /// <summary>Raised inside the last commit, when all other jobs are done.</summary>
    public event Action? Stopping;

    public void Start() => worker?.Start();

    /// <summary>Queues a job of the backend's own.</summary>
    public void Post(Action run, Action<Exception> failed) => Post(new Job(ownLane, run, failed));

    public void Post(Job job)
    {
        if (queue.TryAdd(job))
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
            Task.Factory.StartNew(() => Resume(then(slow())), CancellationToken.None, TaskCreationOptions.None, slowWork);
        }
    }

    /// <summary>Inside a job: lets its lane rest, and then goes on with the given job.</summary>
    public void Postpone(Job next, TimeSpan wait)
    {
        queue.Hold(next.Lane);
        Task.Delay(wait + TimeSpan.FromMilliseconds(1), time)
            .ContinueWith(_ => Resume(next), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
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
            var last = new Job(new Lane(isCharged: false), () => Stopping?.Invoke(), _ => { });
            queue.Hold(last.Lane);
            draining = true;
            Commit(last, TimeSpan.Zero);
        }
    }

    [LoggerMessage(LogLevel.Error, "A commit failed; its clients are disconnected.")]
    private static partial void LogCommitFailed(ILogger log, Exception error);

    [LoggerMessage(LogLevel.Error, "A reaction to a commit failed.")]
    private static partial void LogReactionFailed(ILogger log, Exception error);

    private void Resume(Job next)
    {
        queue.Release(next.Lane, cost: 0, next);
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

            var (started, lightOnly) = (Stopwatch.GetTimestamp(), false);
            for (; job is not null; job = Stopwatch.GetElapsedTime(started) < length ? queue.Take(TimeSpan.Zero, lightOnly) : null)
            {
                // A light client's answer must not wait for a heavy one's job to end.
                lightOnly |= queue.IsLight(job.Lane);
                var (rows, messages) = (storage.Work, afterCommit.Count);
                job.Run();
                queue.Release(job.Lane, job.Cost + Cost.OfRows(storage.Work - rows) + Cost.OfMessages(afterCommit.Count - messages));
                done.Add(job);
            }

            storage.Commit(changed);
        }
        catch (Exception error)
        {
            if (job is not null)
            {
                queue.Release(job.Lane, job.Cost);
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
