using System.Runtime.CompilerServices;

namespace Vorlique.Server;

/// <summary>
/// Whoever awaits this goes on when its turn comes, and has it until it next waits for something. So the connections of one address do
/// their work one after the other, and the others' never waits behind more than one of them.
/// </summary>
internal sealed class Turns : ICriticalNotifyCompletion, IThreadPoolWorkItem
{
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

    void IThreadPoolWorkItem.Execute()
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
            if (waiting.Count == 0)
            {
                return;
            }
        }

        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }
}
