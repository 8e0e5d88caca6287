using System.Diagnostics;

namespace Vorlique.Backend;

/// <param name="Failed">Called when the job's commit fails or the backend has stopped.</param>
internal sealed record Job(Lane Lane, Action Run, Action<Exception> Failed);

/// <summary>Jobs that must run in order, such as the requests of one connection. Only its <see cref="FairQueue"/> touches it.</summary>
internal sealed class Lane
{
    public LinkedList<Job> Jobs { get; } = [];

    /// <summary>One of its jobs is running, or work that one began has yet to end, so the next must wait.</summary>
    public int Holds { get; set; }

    /// <summary>
    /// The logarithm of the time that its jobs took, each weighted by how recent it is. Weights grow with the clock instead of fading,
    /// so loads that were noted at different moments can be compared as they are.
    /// </summary>
    public double Load { get; set; } = double.MinValue;
}

/// <summary>Gives the next job from the lane that has had the least time of late, so a light client never waits behind a heavy one.</summary>
internal sealed class FairQueue
{
    private static readonly TimeSpan Memory = TimeSpan.FromSeconds(10);

    private readonly PriorityQueue<Lane, (double Load, long Arrival)> ready = new();
    private readonly long created = Stopwatch.GetTimestamp();
    private readonly object gate = new();
    private long arrivals;
    private bool closed;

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

    /// <summary>False once the queue is closed.</summary>
    public bool TryAdd(Job job)
    {
        lock (gate)
        {
            if (!closed)
            {
                job.Lane.Jobs.AddLast(job);
                if (job.Lane.Jobs.Count == 1)
                {
                    Offer(job.Lane);
                }
            }

            return !closed;
        }
    }

    /// <summary>The job's lane is held until <see cref="Release"/>.</summary>
    public Job? Take(TimeSpan patience)
    {
        lock (gate)
        {
            if (ready.Count == 0 && !closed && patience > TimeSpan.Zero)
            {
                Monitor.Wait(gate, patience);
            }

            if (!ready.TryDequeue(out var lane, out _))
            {
                return null;
            }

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
    public void Release(Lane lane, TimeSpan took, Job? next = null)
    {
        var load = Math.Log(took.Ticks + 1) + Stopwatch.GetElapsedTime(created) / Memory;
        lock (gate)
        {
            lane.Load = Math.Max(lane.Load, load) + Math.Log(1 + Math.Exp(-Math.Abs(lane.Load - load)));
            lane.Holds--;
            if (next is not null)
            {
                lane.Jobs.AddFirst(next);
            }

            Offer(lane);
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

    private void Offer(Lane lane)
    {
        if (lane is { Holds: 0, Jobs.Count: > 0 })
        {
            ready.Enqueue(lane, (lane.Load, arrivals++));
            Monitor.Pulse(gate);
        }
    }
}
