using System.Globalization;
using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>Starts the timed jobs that are due, and queues their pieces one at a time. Of several servers, the leader does.</summary>
internal sealed partial class Scheduler(
    IStorage storage, CommitLoop loop, TreeDatabase database, IReadOnlyList<TimedJob> jobs, BackendOptions options) : IDisposable
{
    /// <summary>Timers stand still while a machine sleeps and the wall clock does not, so no wait is longer than this.</summary>
    private const long LongestWait = TimeSpan.MillisecondsPerMinute;

    /// <summary>Housekeeping pays for its work as a client does, so that it yields to players, also to one who has just come.</summary>
    private readonly Lane lane = new(isCharged: true);
    private readonly Dictionary<string, IEnumerator<bool>> running = [];
    private readonly Lock gate = new();
    private ITimer? timer;

    public void Start()
    {
        loop.CommitFailed += running.Clear;
        timer = options.Time.CreateTimer(_ => Wake(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        Wake();
    }

    /// <summary>Inside a job of the loop.</summary>
    public void StartDueJobs()
    {
        var now = database.Now;
        foreach (var (job, mode) in storage.TryLead() ? jobs.SelectMany(job => NodeNames.Modes.Select(mode => (job, mode))) : [])
        {
            var done = new PrivateRecord(RecordKind.JobRun, $"{mode}/{job.Name}", Value: NodeKey.Of(now));
            long? last = storage.Find(done.Kind, done.Key) is { } record ? long.Parse(record.Value, CultureInfo.InvariantCulture) : null;
            if (last / PeriodOf(job) != now / PeriodOf(job) && !running.ContainsKey(done.Key))
            {
                Continue(running[done.Key] = Steps(job, new JobRun(database, mode, last), done).GetEnumerator(), done.Key);
            }
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            timer?.Dispose();
            timer = null;
        }
    }

    [LoggerMessage(LogLevel.Error, "The timed job {Name} failed, and will be tried again.")]
    private static partial void LogFailure(ILogger log, string name, Exception error);

    private static long PeriodOf(TimedJob job) => (long)job.Every.TotalMilliseconds;

    private void Wake()
    {
        var now = database.Now;
        var wait = jobs.Select(job => PeriodOf(job) - now % PeriodOf(job)).Append(LongestWait).Min();
        lock (gate)
        {
            timer?.Change(TimeSpan.FromMilliseconds(wait), Timeout.InfiniteTimeSpan);
        }

        loop.Post(StartDueJobs, _ => { });
    }

    /// <summary>Does one piece for each step. The last piece commits together with the record of the run.</summary>
    private IEnumerable<bool> Steps(TimedJob job, JobRun run, PrivateRecord done)
    {
        using var pieces = job.Plan(run).GetEnumerator();
        for (var more = pieces.MoveNext(); more;)
        {
            database.Atomically(() => pieces.Current(database));
            more = pieces.MoveNext();
            if (more)
            {
                yield return true;
            }
        }

        storage.Put(done);
    }

    private void Continue(IEnumerator<bool> steps, string name) =>
        loop.AfterCommit(() => loop.Post(new Job(lane, () => Advance(steps, name), _ => { })));

    private void Advance(IEnumerator<bool> steps, string name)
    {
        // After a failed commit another server may be leading, and the plan may rest on what is no longer true.
        if (running.GetValueOrDefault(name) != steps)
        {
            return;
        }

        var workBefore = storage.Work;
        try
        {
            if (steps.MoveNext())
            {
                Continue(steps, name);
                return;
            }
        }
        catch (Exception error) when (error is not StorageException)
        {
            LogFailure(options.Log, name, error);
        }
        finally
        {
            lane.Owed += 1 + Cost.OfRows(storage.Work - workBefore);
        }

        running.Remove(name);
    }
}
