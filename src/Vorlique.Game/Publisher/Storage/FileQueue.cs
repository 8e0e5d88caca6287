namespace Vorlique.Game.Publisher;

/// <summary>Runs file work on worker threads: in request order for one path, side by side for different paths.</summary>
public static class FileQueue
{
    // Only the main thread makes requests, so the map needs no lock.
    private static readonly Dictionary<string, Task> LastByPath = [];

    public static Task<T> Enqueue<T>(string path, Func<T> work)
    {
        foreach (var (donePath, _) in LastByPath.Where(pair => pair.Value.IsCompleted))
        {
            LastByPath.Remove(donePath);
        }

        var task = LastByPath.GetValueOrDefault(path, Task.CompletedTask).ContinueWith(_ => work(), TaskScheduler.Default);
        LastByPath[path] = task;
        return task;
    }

    /// <summary>Blocks until everything requested so far is on disk, so that the process may end.</summary>
    public static void WaitUntilEmpty() =>
        Task.WhenAll(LastByPath.Values).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
}
