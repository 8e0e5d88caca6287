namespace Vorlique.Server;

/// <summary>Healthy means that a job gets through the commit loop. One at a time is tried, at most every second, for all who ask.</summary>
internal sealed class HealthProbe(BackendHost backend)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(1);

    private readonly Lock gate = new();
    private Task<bool> latest = Task.FromResult(false);
    private Task pause = Task.CompletedTask;

    public Task<bool> IsHealthyAsync()
    {
        lock (gate)
        {
            if (pause.IsCompleted)
            {
                latest = TryAsync();
                pause = Task.WhenAll(latest, Task.Delay(Interval, backend.Time));
            }

            return latest;
        }
    }

    private async Task<bool> TryAsync()
    {
        Task job = backend.OperateAsync(database => database.Now).WaitAsync(Patience);
        await job.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        return job.IsCompletedSuccessfully;
    }
}
