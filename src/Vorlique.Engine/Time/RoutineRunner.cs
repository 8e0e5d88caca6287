namespace Vorlique.Engine;

internal sealed class RoutineRunner(Runtime runtime)
{
    private readonly List<Routine> routines = [];

    public Routine Start(Component owner, IEnumerable<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        routines.Add(routine);
        Advance(routine, endOfFrame: null);
        return routine;
    }

    public void StopAll(Component owner) => Stop(routine => routine.Owner == owner);

    public void StopOffStage() => Stop(static routine => !routine.IsRunning);

    public void Step(bool endOfFrame)
    {
        for (int i = 0, count = routines.Count; i < count; i++)
        {
            if (routines[i].IsRunning && runtime.Runs(routines[i].Owner.Node))
            {
                Advance(routines[i], endOfFrame);
            }
        }

        routines.RemoveAll(static routine => !routine.IsRunning);
    }

    /// <param name="endOfFrame">The point of the frame that has been reached; null for a routine's first step.</param>
    private static void Advance(Routine routine, bool? endOfFrame)
    {
        try
        {
            if (endOfFrame is null || routine.IsDue(endOfFrame.Value))
            {
                routine.Step();
            }
        }
        catch (Exception error)
        {
            routine.Stop();
            Log.Error($"A routine of {routine.Owner.GetType().Name} failed.", error);
        }
    }

    private void Stop(Predicate<Routine> match)
    {
        foreach (var routine in routines)
        {
            if (match(routine))
            {
                routine.Stop();
            }
        }
    }
}
