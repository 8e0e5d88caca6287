/*
 * Copies object graphs between load contexts, so that code written on one side can run on the
 * other. Bind enters with a delegate, and Carry chooses for each value whether to pass, rebind or
 * rebuild it; Rebind and Rebuild call Carry again for what they hold. Twin finds the destination's
 * version of a type. The map of carried objects ties it together, and ReturnAssignments reads it,
 * so it is of use only after the bound code has run.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Vorlique.Tools;

/// <summary>
/// Carries values into or out of a <see cref="GameContext"/>. Values of shared types pass as they are, those of copied types are
/// rebuilt field by field, and delegates are bound to the other side's copy of their code.
/// </summary>
internal sealed class Crossing(AssemblyLoadContext destination)
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Compared by reference, so an object reached twice, or through a cycle, gets one copy, while
    /// equal but separate objects stay separate.
    /// </summary>
    private readonly Dictionary<object, object> carried = new(ReferenceEqualityComparer.Instance);

    public T Bind<T>(T code)
        where T : Delegate => (T)Carry(code, typeof(T))!;

    /// <summary>
    /// The order of cases matters. Delegates come before the test of the declared type, because a
    /// shared type such as Action can hold copied code. A captured Player or World arrives as null.
    /// </summary>
    public object? Carry(object? value, Type declared) => value switch
    {
        null or Player or World => null,
        Delegate code when GameContext.IsCopied(code.Method.DeclaringType!) => Rebind(code),
        _ when !GameContext.IsCopied(declared) => value,
        Enum => Enum.ToObject(Twin(value.GetType()), value),
        _ => carried.GetValueOrDefault(value) ?? Rebuild(value),
    };

    /// <summary>Hands back what the carried code assigned to the plain local variables that it captured.</summary>
    public void ReturnAssignments()
    {
        // Only closures qualify. After "n = 5" ran in the copy, its field n holds 5, which goes
        // back into the original closure.
        foreach (var (original, copy) in carried.Where(pair => pair.Key.GetType().IsDefined(typeof(CompilerGeneratedAttribute))))
        {
            foreach (var field in original.GetType().GetFields(OwnFields).Where(IsPlain))
            {
                field.SetValue(original, copy.GetType().GetField(field.Name, OwnFields)!.GetValue(copy));
            }
        }

        static bool IsPlain(FieldInfo field) => !GameContext.IsCopied(field.FieldType) && !field.FieldType.IsAssignableTo(typeof(Delegate));
    }

    private static IEnumerable<Type> Lineage(Type? type) => type is null ? [] : Lineage(type.BaseType).Append(type);

    /// <summary>
    /// Metadata tokens identify the same type in both loads of an assembly. A shared generic such
    /// as List keeps its definition, and only its arguments are swapped.
    /// </summary>
    private Type Twin(Type type) => type switch
    {
        _ when !GameContext.IsCopied(type) => type,
        { IsArray: true } => Twin(type.GetElementType()!).MakeArrayType(),
        { IsConstructedGenericType: true } =>
            Twin(type.GetGenericTypeDefinition()).MakeGenericType([.. type.GenericTypeArguments.Select(Twin)]),
        _ => destination.LoadFromAssemblyName(type.Assembly.GetName()).ManifestModule.ResolveType(type.MetadataToken),
    };

    private Delegate Rebind(Delegate code)
    {
        var owner = Twin(code.Method.DeclaringType!);
        var definition = owner.Module.ResolveMethod(code.Method.MetadataToken)!;
        // The token yields the method on the open generic type; the owner's handle closes it over
        // the actual type arguments.
        var method = (MethodInfo)MethodBase.GetMethodFromHandle(definition.MethodHandle, owner.TypeHandle)!;
        if (code.Method.IsGenericMethod)
        {
            method = method.MakeGenericMethod([.. code.Method.GetGenericArguments().Select(Twin)]);
        }

        return Delegate.CreateDelegate(Twin(code.GetType()), Carry(code.Target, code.Target?.GetType() ?? typeof(object)), method);
    }

    private object Rebuild(object value)
    {
        var type = value.GetType();
        // Compared by name, because each context has a Node type of its own and a type test would
        // miss the others.
        if (Lineage(type).Any(kind => kind.FullName == typeof(Node).FullName || kind.FullName == typeof(Component).FullName))
        {
            throw new InvalidOperationException($"A {type.Name} cannot leave its game; read the values that you need from it there.");
        }

        if (value is Array array)
        {
            var items = Array.CreateInstanceFromArrayType(Twin(type), array.Length);
            // Registered before it is filled, so that an item pointing back to the array finds
            // this copy in place of recursing forever.
            carried[value] = items;
            for (var i = 0; i < array.Length; i++)
            {
                items.SetValue(Carry(array.GetValue(i), type.GetElementType()!), i);
            }

            return items;
        }

        // No constructor runs; the fields below supply the whole state.
        var copy = carried[value] = RuntimeHelpers.GetUninitializedObject(Twin(type));
        foreach (var (kind, twin) in Lineage(type).Zip(Lineage(copy.GetType())))
        {
            // The compiler's cache of a closure's delegates fills itself again.
            foreach (var field in kind.GetFields(OwnFields).Where(field => !field.Name.StartsWith("<>9__", StringComparison.Ordinal)))
            {
                // Each base class is handled by itself, which reaches its private fields too.
                twin.GetField(field.Name, OwnFields)!.SetValue(copy, Carry(field.GetValue(value), field.FieldType));
            }
        }

        return copy;
    }
}
