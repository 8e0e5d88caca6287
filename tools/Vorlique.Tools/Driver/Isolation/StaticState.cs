/*
 * Takes a snapshot of static fields and the objects below them, and writes it back on demand. The
 * constructor rejects statics that it could not list, runs all static initializers, and then walks
 * the graph: Remember records a field and Visit descends into its value, each calling the other.
 * Restore only replays the two recorded lists, so it can run again after each game.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vorlique.Tools;

/// <summary>The static fields of some assemblies and all that they reach, as they were before any game ran.</summary>
internal sealed class StaticState
{
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<(FieldInfo Field, object? Owner, object? Value)> fields = [];
    private readonly List<(Array Live, Array Copy)> arrays = [];
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    public StaticState(IEnumerable<Type> types)
    {
        var all = types.Where(type => !IsCompilersOwn(type)).ToList();
        all.ForEach(RequireReachableStatics);
        // Base classes are added because a closed generic base holds statics that the list of
        // types does not show. Open generics are dropped, as their fields have no value to read.
        var statics = all.SelectMany(Lineage).Distinct()
            .Where(type => GameContext.IsCopied(type) && !type.ContainsGenericParameters)
            .SelectMany(StaticsOf)
            .ToList();
        // All initializers run before any field is read, since one of them may change another
        // type's statics.
        statics.ForEach(field => Initialize(field.DeclaringType!));
        statics.ForEach(field => Remember(field, null));
    }

    public void Restore()
    {
        // Objects are restored in place, not replaced. A list that grew from 2 items gets back its
        // old count and its old array, whose items the next line restores.
        fields.ForEach(each => each.Field.SetValue(each.Owner, each.Value));
        arrays.ForEach(each => Array.Copy(each.Copy, each.Live, each.Live.Length));
    }

    private static bool IsCompilersOwn(Type type) => type.FullName!.Contains('<');

    private static IEnumerable<Type> Lineage(Type? type) => type is null ? [] : Lineage(type.BaseType).Append(type);

    private static IEnumerable<FieldInfo> StaticsOf(Type type) =>
        type.GetFields(Own | BindingFlags.Static).Where(field => !field.IsLiteral);

    // Each instantiation of a generic class has statics of its own, and only those that a class derives from can be listed.
    private static void RequireReachableStatics(Type type)
    {
        // A static class is both abstract and sealed, so it is checked too. An abstract class open
        // to derivation passes, since its closed forms turn up among the base classes of others.
        if (type is { IsGenericTypeDefinition: true } and ({ IsAbstract: false } or { IsSealed: true })
            && Lineage(type).Where(kind => kind.ContainsGenericParameters).SelectMany(StaticsOf).FirstOrDefault() is { } field)
        {
            throw new InvalidOperationException($"{type.Name}.{field.Name} would outlive its game: move it out of the generic class.");
        }
    }

    // These hold nothing of a game. Some are one for the whole process, so putting them back would harm the games still running.
    private static bool IsLeftAlone(object value) => value.GetType().IsPrimitive || value is string or Enum or MemberInfo or Assembly
        or Regex or JsonSerializerOptions or Task or TimeProvider or TimeZoneInfo or Lock or Lazy<HttpClient> or IFormatProvider
        or XNamespace or XName or SKObject or Uri or Encoding or System.Reflection.Pointer;

    private static bool CanBePutBack(Type type) => type.IsValueType || type == typeof(object) || GameContext.IsCopied(type)
        || type.Namespace?.Split('.') is ["System", "Collections" or "Linq", ..] or ["Vorlique", ..];

    private static void Initialize(Type type)
    {
        try
        {
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        }
        catch (TypeInitializationException error)
        {
            throw new InvalidOperationException($"The statics of {type.Name} must not need a running game.", error);
        }
    }

    private void Remember(FieldInfo field, object? owner)
    {
        var value = field.GetValue(owner);
        // Reflection cannot set a static readonly field once its type is initialized, and a
        // struct's owner is only a boxed copy, whose whole value the field holding it restores.
        // Their values are still visited for the objects that they refer to.
        if (!(field.IsStatic && field.IsInitOnly) && owner is not ValueType)
        {
            fields.Add((field, owner, value));
        }

        Visit(value);
    }

    private void Visit(object? value)
    {
        // Marking an object before descending ends cycles.
        if (value is null || IsLeftAlone(value) || !seen.Add(value))
        {
            return;
        }

        if (value is Delegate code)
        {
            // A delegate itself cannot change; only the targets of its calls hold state.
            Array.ForEach(code.GetInvocationList(), each => Visit(each.Target));
        }
        else if (value is Array array)
        {
            // The clone is shallow: it keeps which items were there, while visiting them records
            // their contents.
            arrays.Add((array, (Array)array.Clone()));
            foreach (var item in array)
            {
                Visit(item);
            }
        }
        else if (!CanBePutBack(value.GetType()))
        {
            // An unknown type stops the snapshot, so that state cannot leak unnoticed from one
            // game into the next.
            throw new InvalidOperationException($"A static holds a {value.GetType()}. Say here whether it is left alone or put back.");
        }
        else
        {
            foreach (var field in Lineage(value.GetType()).SelectMany(type => type.GetFields(Own | BindingFlags.Instance)))
            {
                Remember(field, value);
            }
        }
    }
}
