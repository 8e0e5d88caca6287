using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.Loader;
using Vorlique.Services;

namespace Vorlique.Tools;

/// <summary>
/// A private copy of the engine, the services and every assembly built on them, and so of all their static state.
/// The protocol, the backend and the libraries are shared with the caller.
/// </summary>
/// <remarks>It is never unloaded: unloading contexts while others run crashed the runtime now and then. Each costs about 10 MB.</remarks>
internal sealed class GameContext() : AssemblyLoadContext("Game")
{
    private static readonly Assembly[] Stateful = [typeof(Runtime).Assembly, typeof(BackendClient).Assembly];
    private static readonly ConcurrentDictionary<Assembly, bool> Copied = [];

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
