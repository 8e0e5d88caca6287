/*
 * Runs a test and everything it awaits on the calling thread by taking posted callbacks from a
 * queue one at a time until the test's task completes.
 */
using System.Collections.Concurrent;

namespace Vorlique.Backend.Tests;

/// <summary>Plays the game's main thread: a queue that runs only while the test is waiting for something.</summary>
public sealed class MainThread : SynchronizationContext
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    private readonly BlockingCollection<Action> queue = [];

    public override void Post(SendOrPostCallback d, object? state) => queue.Add(() => d(state));

    public void Run(Func<Task> test)
    {
        var outer = Current;
        SetSynchronizationContext(this);
        try
        {
            using var deadline = new CancellationTokenSource(Patience);
            var running = test();
            while (!running.IsCompleted)
            {
                // Blocks until something is posted; after two minutes the token cancels it, so a
                // stuck test fails instead of hanging.
                queue.Take(deadline.Token)();
            }

            running.GetAwaiter().GetResult();
        }
        finally
        {
            SetSynchronizationContext(outer);
        }
    }
}
