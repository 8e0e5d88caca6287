using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vorlique.Tools;

/// <summary>The static fields of some assemblies and all that they reach, as they were before any game ran.</summary>
internal sealed class StaticState
{
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<(FieldInfo Field, object? Owner, object? Value)> fields = [];
    private readonly List<(Array Live, Array Copy)> arrays = [];
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    public StaticState(IEnumerable<Assembly> assemblies)
    {
        var statics = assemblies.SelectMany(assembly => assembly.GetTypes()).SelectMany(Lineage).Distinct()
            .Where(type => GameContext.IsCopied(type) && !type.ContainsGenericParameters && !type.FullName!.Contains('<'))
            .SelectMany(type => type.GetFields(Own | BindingFlags.Static))
            .Where(field => !field.IsLiteral)
            .ToList();
        statics.ForEach(field => RuntimeHelpers.RunClassConstructor(field.DeclaringType!.TypeHandle));
        statics.ForEach(field => Remember(field, null));
    }

    public void Restore()
    {
        fields.ForEach(each => each.Field.SetValue(each.Owner, each.Value));
        arrays.ForEach(each => Array.Copy(each.Copy, each.Live, each.Live.Length));
    }

    private static IEnumerable<Type> Lineage(Type? type) => type is null ? [] : Lineage(type.BaseType).Append(type);

    private void Remember(FieldInfo field, object? owner)
    {
        var value = field.GetValue(owner);
        if (!(field.IsStatic && field.IsInitOnly) && owner is not ValueType)
        {
            fields.Add((field, owner, value));
        }

        Visit(value);
    }

    private void Visit(object? value)
    {
        if (value is null or string or Enum or MemberInfo or Assembly or Regex or JsonSerializerOptions or Task or TimeProvider or Lock
            or Lazy<HttpClient> or IFormatProvider or System.Reflection.Pointer || value.GetType().IsPrimitive || !seen.Add(value))
        {
            return;
        }

        if (value is Delegate code)
        {
            Array.ForEach(code.GetInvocationList(), each => Visit(each.Target));
        }
        else if (value is Array array)
        {
            arrays.Add((array, (Array)array.Clone()));
            foreach (var item in array)
            {
                Visit(item);
            }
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
