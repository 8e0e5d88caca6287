using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.Loader;
using Vorlique.Game.Setup;
using Vorlique.Services;

namespace Vorlique.Tools;

/// <summary>
/// A private copy of the engine, the services and every assembly built on them, and so of all their static state.
/// The protocol, the backend and the libraries are shared with the caller.
/// </summary>
/// <remarks>Compiling a copy costs far more than playing in it, and unloading one can crash the runtime, so each is used again.</remarks>
internal sealed class GameContext : AssemblyLoadContext
{
    private static readonly Assembly[] Stateful = [typeof(Runtime).Assembly, typeof(BackendClient).Assembly];
    private static readonly ConcurrentDictionary<Assembly, bool> Copied = [];
    private static readonly ConcurrentStack<GameContext> Idle = [];

    private readonly StaticState fresh;
    private readonly int remembered;

    private GameContext() : base("Game")
    {
        var copied = Default.Assemblies.Where(assembly => IsOurs(assembly.GetName()) && IsCopied(assembly));
        Assembly[] originals = [.. copied, .. Stateful, typeof(VorliqueGame).Assembly];
        fresh = new StaticState(originals.Distinct().SelectMany(original => LoadFromAssemblyName(original.GetName()).GetTypes()));
        remembered = Assemblies.Count();
    }

    /// <summary>A context in which no game seems to have run yet.</summary>
    public static GameContext Rent() => Idle.TryPop(out var used) ? used : new GameContext();

    /// <summary>Forgets the game that ran here, which must have ended. What its workers still draw is lost.</summary>
    public void Return()
    {
        // The statics of an assembly that came later were never seen fresh.
        if (Assemblies.Count() == remembered)
        {
            fresh.Restore();
            Idle.Push(this);
        }
    }

    /// <summary>Whether games have their own copy of a type, in place of sharing the caller's.</summary>
    public static bool IsCopied(Type type) => type.HasElementType
        ? IsCopied(type.GetElementType()!)
        : IsCopied(type.Assembly) || type.GenericTypeArguments.Any(IsCopied);

    protected override Assembly? Load(AssemblyName assemblyName) =>
        IsOurs(assemblyName) && Default.LoadFromAssemblyName(assemblyName) is var original && IsCopied(original)
            ? LoadFromAssemblyPath(original.Location)
            : null;

    private static bool IsOurs(AssemblyName name) => name.Name?.StartsWith("Vorlique.", StringComparison.Ordinal) ?? false;

    private static bool IsCopied(Assembly assembly) => GetLoadContext(assembly) is GameContext || Copied.GetOrAdd(
        assembly,
        static key => Stateful.Contains(key) || key.GetReferencedAssemblies().Where(IsOurs).Select(Assembly.Load).Any(IsCopied));
}
