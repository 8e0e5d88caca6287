using System.Globalization;
using System.Runtime.Loader;

namespace Vorlique.Tools;

// Running code inside the player's game. What a lambda captures is copied in and its result is copied out; it cannot use a Player.
public sealed partial class Player
{
    /// <summary>Runs code inside her game, between two frames.</summary>
    public void Do(Action action)
    {
        var crossing = new Crossing(Context);
        Enter(crossing.Bind<Action>(action));
        crossing.ReturnAssignments();
    }

    /// <summary>Reads a value from her game.</summary>
    public T Get<T>(Func<T> read)
    {
        object? result = null;
        Do(() => result = read());
        return CarryOut<T>(result);
    }

    /// <summary>Starts an operation inside her game and runs frames until it has ended.</summary>
    public void Await(Func<Task> start, double seconds = LongPatience) => Finish(Get(start), seconds).GetAwaiter().GetResult();

    /// <inheritdoc cref="Await(Func{Task}, double)"/>
    public T Await<T>(Func<Task<T>> start, double seconds = LongPatience) =>
        CarryOut<T>(Finish(Get<Task<object?>>(async () => await start()), seconds).GetAwaiter().GetResult());

    /// <summary>Runs frames until a condition, tested inside her game, holds.</summary>
    public void Until(Func<bool> condition, double seconds = LongPatience) =>
        Insist(() => Get(condition), seconds, () => $"The condition did not come true within {seconds} s.");

    private static T CarryOut<T>(object? value) =>
        (T)new Crossing(AssemblyLoadContext.GetLoadContext(typeof(Player).Assembly)!).Carry(value, typeof(T))!;

    private TTask Finish<TTask>(TTask task, double seconds)
        where TTask : Task
    {
        Insist(() => task.IsCompleted, seconds, () => $"The operation did not end within {seconds} s.");
        return task;
    }

    private void Enter(Action action)
    {
        var outside = (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = options.Culture;
        try
        {
            invoke(action);
        }
        finally
        {
            (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = outside;
        }

        if (log.TakeError() is { } error)
        {
            throw Failure($"The game logged an error. {error}");
        }
    }
}
