namespace Vorlique.Backend;

/// <summary>
/// Work that the backend does by itself, for each mode, once in every period of the wall clock. Periods are counted from 1970, so a
/// daily job is due at midnight UTC. However many periods went by while the backend was off, the job runs once when it starts.
/// </summary>
/// <param name="Name">The last run is remembered under it.</param>
/// <param name="Plan">
/// Gives the work piece by piece, and is asked for the next when the last is done. Each piece is one atomic step, and clients are served
/// between pieces. A run that is cut short starts again from the beginning, so a piece looks at the data before it acts.
/// </param>
public sealed record TimedJob(string Name, TimeSpan Every, Func<JobRun, IEnumerable<Action<IDatabase>>> Plan);
