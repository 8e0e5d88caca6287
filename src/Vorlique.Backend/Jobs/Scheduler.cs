using System.Globalization;
using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>Starts the timed jobs that are due, and queues their pieces one at a time.</summary>
internal sealed partial class Scheduler(
    IStorage storage, CommitLoop loop, TreeDatabase database, IReadOnlyList<TimedJob> jobs, BackendOptions options) : IDisposable
{
    /// <summary>Timers stand still while a machine sleeps and the wall clock does not, so no wait is longer than this.</summary>
    private const long LongestWait = TimeSpan.MillisecondsPerMinute;

    private readonly HashSet<string> running = [];
    private readonly Lock gate = new();
    private ITimer? timer;

    public void Start()
    {
        loop.CommitFailed += running.Clear;
        timer = options.Time.CreateTimer(_ => Wake(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        Wake();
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

    private void StartDueJobs()
    {
        var now = database.Now;
        foreach (var (job, mode) in jobs.SelectMany(job => NodeNames.Modes.Select(mode => (job, mode))))
        {
            var done = new PrivateRecord(RecordKind.JobRun, $"{mode}/{job.Name}", Value: NodeKey.Of(now));
            long? last = storage.Find(done.Kind, done.Key) is { } record ? long.Parse(record.Value, CultureInfo.InvariantCulture) : null;
            if (last / PeriodOf(job) != now / PeriodOf(job) && running.Add(done.Key))
            {
                Advance(Steps(job, new JobRun(database, mode, last), done).GetEnumerator(), done.Key);
            }
        }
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

    private void Advance(IEnumerator<bool> steps, string name)
    {
        try
        {
            if (steps.MoveNext())
            {
                loop.AfterCommit(() => loop.Post(() => Advance(steps, name), _ => { }));
                return;
            }
        }
        catch (Exception error)
        {
            LogFailure(options.Log, name, error);
        }

        running.Remove(name);
    }
}
