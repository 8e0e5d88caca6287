using System.Diagnostics;

namespace Vorlique.Backend;

/// <param name="Failed">Called when the job's commit fails or the backend has stopped.</param>
internal sealed record Job(Lane Lane, Action Run, Action<Exception> Failed)
{
    /// <summary>Asked inside the loop, just before the job runs. One that has any may be put off in its first step, and run again.</summary>
    public Func<Intent>? Intent { get; init; }

    /// <summary>Another server has been in its way.</summary>
    public bool WasPutOff { get; init; }
}

/// <summary>Jobs that must run in order, such as the requests of one connection. Only its <see cref="FairQueue"/> touches it.</summary>
/// <param name="isCharged">False for the backend's own work, which simply takes its turn.</param>
/// <param name="household">By default it has one to itself.</param>
internal sealed class Lane(bool isCharged, Household? household = null)
{
    public Household Household { get; } = household ?? new(weight: 1);

    public LinkedList<Job> Jobs { get; } = [];

    /// <summary>One of its jobs is running, or work that one began has yet to end, so the next must wait.</summary>
    public int Holds { get; set; }

    public bool IsCharged => isCharged;

    /// <summary>What its running job has cost so far.</summary>
    public double Owed { get; set; }

    /// <summary>Where its next job stands, or stood before it was taken.</summary>
    public (TimeSpan Due, long Arrival) Place { get; set; }

    /// <summary>The moment before which its next job counts as not having arrived; null until it has had one.</summary>
    public TimeSpan? Due { get; set; }
}

/// <summary>The lanes of one address. They are also put back together, so that many connections get no more than a few.</summary>
/// <param name="weight">As how many lanes they count at most.</param>
internal sealed class Household(double weight)
{
    public PriorityQueue<Lane, (TimeSpan Due, long Arrival)> Ready { get; } = new();

    public double Weight => weight;

    /// <summary>Where the loop has its slow work done; null until there is any.</summary>
    public TaskScheduler? SlowWork { get; set; }

    public TimeSpan Due { get; set; }

    /// <summary>Where it stands among the households that have a lane ready.</summary>
    public (TimeSpan Due, long Arrival)? Place { get; set; }
}

/// <summary>
/// Serves jobs in the order of their arrival, but puts a lane back in time for each job that it has had, so that a light client does not
/// wait behind heavy ones. Nothing waits while the loop is idle.
/// </summary>
internal sealed class FairQueue
{
    /// <summary>A job cannot be interrupted, so beyond this cost its setback grows with the square.</summary>
    private const double LongJob = 10;

    private static readonly TimeSpan SetbackPerCost = TimeSpan.FromMilliseconds(2);
    private static readonly TimeSpan LongestSetback = TimeSpan.FromMinutes(1);

    /// <summary>Nothing is known of a new lane, so at first it yields to those that have been light.</summary>
    private static readonly TimeSpan FirstSetback = TimeSpan.FromSeconds(1);

    private readonly SortedSet<Household> ready = new(Comparer<Household>.Create((one, other) => Nullable.Compare(one.Place, other.Place)));
    private readonly long created = Stopwatch.GetTimestamp();
    private readonly object gate = new();
    private long arrivals;
    private bool closed;
    private bool isNudged;

    public bool IsFinished
    {
        get
        {
            lock (gate)
            {
                return closed && ready.Count == 0;
            }
        }
    }

    private TimeSpan Now => Stopwatch.GetElapsedTime(created);

    public bool IsLight(Lane lane) => Later(DueOf(lane), lane.Household.Due) < Now + FirstSetback / 4;

    /// <summary>False once the queue is closed.</summary>
    /// <param name="isNext">It goes on with the work of a running job, before the lane's others, and so is taken even then.</param>
    public bool TryAdd(Job job, bool isNext = false)
    {
        lock (gate)
        {
            var isTaken = isNext || !closed;
            if (isTaken)
            {
                _ = isNext ? job.Lane.Jobs.AddFirst(job) : job.Lane.Jobs.AddLast(job);
                if (job.Lane.Jobs.Count == 1)
                {
                    Offer(job.Lane);
                }
            }

            return isTaken;
        }
    }

    /// <summary>The job's lane is held until <see cref="Release"/>.</summary>
    /// <param name="lightOnly">Passes over the lanes that have been put far back.</param>
    public Job? Take(TimeSpan patience, bool lightOnly = false)
    {
        lock (gate)
        {
            if (ready.Count == 0 && !closed && !isNudged && patience > TimeSpan.Zero)
            {
                Monitor.Wait(gate, patience);
            }

            isNudged &= patience == TimeSpan.Zero;
            if (ready.Min?.Ready.Peek() is not { } lane || (lightOnly && !IsLight(lane)))
            {
                return null;
            }

            lane.Household.Ready.Dequeue();
            Rank(lane.Household);
            var job = lane.Jobs.First!.Value;
            lane.Jobs.RemoveFirst();
            lane.Holds++;
            return job;
        }
    }

    /// <summary>Keeps the lane of the running job held for one more <see cref="Release"/>.</summary>
    public void Hold(Lane lane)
    {
        lock (gate)
        {
            lane.Holds++;
        }
    }

    /// <param name="next">A job that goes before the lane's others.</param>
    public void Release(Lane lane, Job? next = null)
    {
        lock (gate)
        {
            (var cost, lane.Owed) = (lane.Owed, 0);
            if (lane.IsCharged)
            {
                var setback = SetbackPerCost * cost * Math.Max(1, cost / LongJob);
                lane.Due = Capped(DueOf(lane) + setback);
                lane.Household.Due = Capped(Later(lane.Household.Due, Now) + setback / lane.Household.Weight);
                Rank(lane.Household);
            }

            lane.Holds--;
            if (next is not null)
            {
                lane.Jobs.AddFirst(next);
            }

            Offer(lane);
        }
    }

    /// <summary>Ends the wait for a job that is under way, or else the next one.</summary>
    public void Nudge()
    {
        lock (gate)
        {
            isNudged = true;
            Monitor.Pulse(gate);
        }
    }

    /// <summary>Returns a job that was taken but not run. In its old place, those that come while others run do not overtake it.</summary>
    public void PutBack(Job job)
    {
        lock (gate)
        {
            job.Lane.Holds--;
            job.Lane.Jobs.AddFirst(job);
            Enqueue(job.Lane);
        }
    }

    public void Close()
    {
        lock (gate)
        {
            closed = true;
            Monitor.Pulse(gate);
        }
    }

    private static TimeSpan Later(TimeSpan one, TimeSpan other) => one > other ? one : other;

    private TimeSpan Capped(TimeSpan due) => due < Now + LongestSetback ? due : Now + LongestSetback;

    private TimeSpan DueOf(Lane lane) => lane switch
    {
        { IsCharged: true, Due: null } => Now + FirstSetback,
        { Due: { } due } when due > Now => due,
        _ => Now,
    };

    private void Offer(Lane lane)
    {
        if (lane is { Holds: 0, Jobs.Count: > 0 })
        {
            lane.Place = (DueOf(lane), arrivals++);
            Enqueue(lane);
        }
    }

    private void Enqueue(Lane lane)
    {
        lane.Household.Ready.Enqueue(lane, lane.Place);
        Rank(lane.Household);
        Monitor.Pulse(gate);
    }

    private void Rank(Household household)
    {
        ready.Remove(household);
        household.Place = household.Ready.TryPeek(out _, out var next) ? (Later(next.Due, household.Due), next.Arrival) : null;
        if (household.Place is not null)
        {
            ready.Add(household);
        }
    }
}
