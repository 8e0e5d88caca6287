using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vorlique.Server;

/// <summary>
/// Whoever awaits this goes on when its turn comes, and has it until it next waits for something. So the connections of one address do
/// their work one after the other, and the others' never waits behind more than one of them.
/// </summary>
internal sealed class Turns : ICriticalNotifyCompletion, IThreadPoolWorkItem
{
    private static readonly TimeSpan Share = TimeSpan.FromMilliseconds(1);

    private readonly Queue<Action> waiting = [];

    public bool IsCompleted => false;

    public Turns GetAwaiter() => this;

    public void GetResult()
    {
    }

    public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation)
    {
        lock (waiting)
        {
            waiting.Enqueue(continuation);
            if (waiting.Count > 1)
            {
                return;
            }
        }

        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    /// <summary>Short turns are had together, since each way through the thread pool costs as much as a few.</summary>
    void IThreadPoolWorkItem.Execute()
    {
        var started = Stopwatch.GetTimestamp();
        bool isLast;
        do
        {
            Action next;
            lock (waiting)
            {
                next = waiting.Peek();
            }

            next();
            lock (waiting)
            {
                waiting.Dequeue();
                isLast = waiting.Count == 0;
            }
        }
        while (!isLast && Stopwatch.GetElapsedTime(started) < Share);

        if (!isLast)
        {
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        }
    }
}
