/*
 * Keeps the calling order for three callbacks: a first frame for each newcomer, then two recurring
 * steps. Add sorts a component into the lists its type needs, and FirstFrames must have reached it
 * before Frame or LateFrame will call it. A component that stops is not taken out at once; it is
 * skipped, then swept out at the end of a pass.
 */
namespace Vorlique.Engine;

/// <summary>Calls the frame steps of running components, in the order in which they were enabled.</summary>
internal sealed class Ticker(Runtime runtime)
{
    private readonly Dictionary<Type, (bool Frame, bool LateFrame)> stepsByType = [];
    private readonly List<Component> newcomers = [];
    private readonly Roll framed = new();
    private readonly Roll lateFramed = new();

    public void Add(Component component)
    {
        if (!component.HadFirstFrame)
        {
            newcomers.Add(component);
        }

        if (!stepsByType.TryGetValue(component.GetType(), out var steps))
        {
            stepsByType[component.GetType()] = steps = component.FindSteps();
        }

        if (steps.Frame)
        {
            framed.Add(component);
        }

        if (steps.LateFrame)
        {
            lateFramed.Add(component);
        }
    }

    public void FirstFrames()
    {
        // Count is read anew each turn, so components added by a first frame can get theirs in
        // this same pass.
        for (var i = 0; i < newcomers.Count; i++)
        {
            // A component added twice before its first frame is listed twice; the flag makes the
            // second entry do nothing.
            if (newcomers[i] is { IsRunning: true, HadFirstFrame: false } component && runtime.Runs(component.Node))
            {
                component.HadFirstFrame = true;
                component.Call(Component.Callback.FirstFrame);
            }
        }

        // One that is running but held back by the runtime stays queued for a later pass.
        newcomers.RemoveAll(static component => component.HadFirstFrame || !component.IsRunning);
    }

    public void Frame() => framed.Call(Component.Callback.Frame, runtime);

    public void LateFrame() => lateFramed.Call(Component.Callback.LateFrame, runtime);

    private sealed class Roll
    {
        private readonly List<Component> order = [];
        private readonly HashSet<Component> members = [];
        private readonly Predicate<Component> leaves;

        /// <summary>
        /// The set must lose a member together with the list, or Add would turn it away when it
        /// returns.
        /// </summary>
        public Roll() => leaves = component => !component.IsRunning && members.Remove(component);

        public void Add(Component component)
        {
            if (members.Add(component))
            {
                order.Add(component);
            }
        }

        public void Call(Component.Callback step, Runtime runtime)
        {
            // The count is fixed up front, so a component added during this step waits for the
            // next call.
            for (int i = 0, count = order.Count; i < count; i++)
            {
                if (order[i] is { IsRunning: true, HadFirstFrame: true } component && runtime.Runs(component.Node))
                {
                    component.Call(step);
                }
            }

            order.RemoveAll(leaves);
        }
    }
}
