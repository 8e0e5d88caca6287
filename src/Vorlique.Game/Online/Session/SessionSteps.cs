using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>What the features add to every online session, from their registration files.</summary>
public static class SessionSteps
{
    private static readonly List<(OnlineModule Module, Action Initialize)> Modules = [];
    private static readonly List<(CleanupStep Step, Action Dispose)> Cleanups = [];
    private static readonly List<Func<Component>> RootComponents = [];

    private static CancellationTokenSource? session;

    /// <summary>
    /// Cancelled as the online session ends. What waits under it goes no further, and what is registered with it, such as the end of a
    /// listener, runs then.
    /// </summary>
    public static CancellationToken SessionEnd => session?.Token ?? new CancellationToken(canceled: true);

    /// <summary>Runs in every session, once the remote settings are known and before the sign-in.</summary>
    public static void OnSessionStart(this GameSetup _, OnlineModule module, Action initialize) => Modules.Add((module, initialize));

    /// <summary>Runs before a sign-out, account switch, deletion or relaunch.</summary>
    public static void OnCleanup(this GameSetup _, CleanupStep step, Action dispose) => Cleanups.Add((step, dispose));

    /// <summary>Adds a component to the root that outlives scene changes and is made anew for each session.</summary>
    public static void InSessionRoot(this GameSetup _, Func<Component> create) => RootComponents.Add(create);

    internal static void StartModules()
    {
        session = new CancellationTokenSource();
        RunInOrder(Modules);
    }

    internal static void CleanUp()
    {
        Log.Guard(() => session?.Cancel());
        RunInOrder(Cleanups);
    }

    internal static Node BuildRoot() =>
        RootComponents.Aggregate(new Node("Session").With(new MultiplayerController()), (root, create) => root.With(create()));

    private static void RunInOrder<TStep>(List<(TStep Step, Action Run)> steps)
    {
        foreach (var (_, run) in steps.OrderBy(each => each.Step))
        {
            Log.Guard(run);
        }
    }
}
