using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>
/// Runs all the backend's work one job at a time. Jobs that wait together share one commit, which is what makes durable writes
/// cheap, and nothing they have to say leaves the backend before that commit.
/// </summary>
internal sealed partial class CommitLoop : IDisposable
{
    private const int MaxJobsPerCommit = 512;

    /// <summary>How soon an idle backend notices what another process wrote.</summary>
    private static readonly TimeSpan FeedInterval = TimeSpan.FromMilliseconds(200);

    private readonly BlockingCollection<Job> queue = [];
    private readonly List<Action> afterCommit = [];
    private readonly HashSet<Touch> changed = [];
    private readonly Lock gate = new();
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

    public void Start() => worker?.Start();

    /// <summary>Queues a job. <paramref name="failed"/> is called when its commit fails or the backend has stopped.</summary>
    public void Post(Action run, Action<Exception> failed)
    {
        lock (gate)
        {
            if (!queue.IsAddingCompleted)
            {
                queue.Add(new Job(run, failed));
                DrainIfInline();
                return;
            }
        }

        failed(new ObjectDisposedException(nameof(BackendHost)));
    }

    /// <summary>Does slow work away from the loop, then queues a job with its result.</summary>
    public void Offload<T>(Func<T> slow, Action<T> then, Action<Exception> failed)
    {
        if (worker is null)
        {
            Run();
        }
        else
        {
            ThreadPool.QueueUserWorkItem(_ => Run());
        }

        void Run()
        {
            var result = slow();
            Post(() => then(result), failed);
        }
    }

    /// <summary>Inside a job: holds an action back until the job's commit is durable.</summary>
    public void AfterCommit(Action action) => afterCommit.Add(action);

    /// <summary>Inside a job: notes a changed node for other processes.</summary>
    public void Publish(Touch touch) => changed.Add(touch);

    /// <summary>Finishes the queued jobs and takes no more.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            queue.CompleteAdding();
        }

        worker?.Join();
    }

    [LoggerMessage(LogLevel.Error, "A commit failed; its clients are disconnected.")]
    private static partial void LogCommitFailed(ILogger log, Exception error);

    [LoggerMessage(LogLevel.Error, "A reaction to a commit failed.")]
    private static partial void LogReactionFailed(ILogger log, Exception error);

    private void DrainIfInline()
    {
        if (worker is not null || draining)
        {
            return;
        }

        draining = true;
        try
        {
            while (queue.TryTake(out var job))
            {
                Commit([job]);
            }
        }
        finally
        {
            draining = false;
        }
    }

    private void Work()
    {
        var jobs = new List<Job>();
        while (!queue.IsCompleted)
        {
            while (jobs.Count < MaxJobsPerCommit && queue.TryTake(out var job, jobs.Count == 0 ? FeedInterval : TimeSpan.Zero))
            {
                jobs.Add(job);
            }

            Commit(jobs);
            jobs.Clear();
        }
    }

    private void Commit(List<Job> jobs)
    {
        try
        {
            if (storage.Begin() is { Count: > 0 } elsewhere)
            {
                ChangedElsewhere?.Invoke(elsewhere);
            }

            jobs.ForEach(job => job.Run());
            storage.Commit(changed);
        }
        catch (Exception error)
        {
            LogCommitFailed(log, error);
            afterCommit.Clear();
            afterCommit.Add(storage.Rollback);
            afterCommit.Add(() => CommitFailed?.Invoke());
            afterCommit.AddRange(jobs.Select(job => new Action(() => job.Failed(error))));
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

    private sealed record Job(Action Run, Action<Exception> Failed);
}
