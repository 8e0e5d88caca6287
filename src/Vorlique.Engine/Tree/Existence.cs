/*
 * Treats null and destroyed alike: Exists tests for both at once, and OrNull turns a destroyed
 * object into a real null, so that ?. and ?? work on it.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vorlique.Engine;

/// <summary>Lets a destroyed node or component read as absent.</summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    public static Node? OrNull(this Node? node) => node.Exists() ? node : null;

    public static T? OrNull<T>(this T? component)
        where T : Component => component.Exists() ? component : null;
}
