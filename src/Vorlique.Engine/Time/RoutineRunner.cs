/*
 * Keeps the running routines and advances those that are due, once for each point of the frame
 * that Step is called for. A routine that throws is logged and stopped without holding up the
 * others.
 */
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

    public void StopAll(Component owner) => routines.FindAll(routine => routine.Owner == owner).ForEach(static routine => routine.Stop());

    /// <summary>
    /// IsRunning also reads false while the node is off the stage; stopping makes that final, so
    /// the routine does not resume when the node returns.
    /// </summary>
    public void StopOffStage() => routines.FindAll(static routine => !routine.IsRunning).ForEach(static routine => routine.Stop());

    public void Step(bool endOfFrame)
    {
        // The count is taken beforehand, so routines started during the pass are left out; removal
        // waits until after the loop to keep the indices valid.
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
}
