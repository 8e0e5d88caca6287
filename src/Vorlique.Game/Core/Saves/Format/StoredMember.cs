/*
 * Lists the name, declared type and value of each member that NrbfWriter stores for an object. Of
 * picks the layout by the object's type: fixed member lists for enums, lists, dictionaries and
 * key-value pairs, and the public fields for the game's own types. The helpers turn collections
 * into plain arrays and enums into numbers, with map entries sorted so that insertion order leaves
 * no trace.
 */
using System.Collections;
using System.Globalization;

namespace Vorlique.Game.Core;

/// <summary>One member of a stored object.</summary>
internal readonly record struct StoredMember(string Name, Type Type, object? Value)
{
    /// <summary>The members of an object; collections take the serializer's standard form, with their volatile counters fixed.</summary>
    public static StoredMember[] Of(object value)
    {
        var type = value.GetType();
        var arguments = type.GenericTypeArguments;
        // The refusal of system types must follow the arms for the supported ones; a Guid, for
        // example, ends there. The null Comparer spells out its type because Holding takes the
        // type from the value.
        return value switch
        {
            Enum => [new("value__", Enum.GetUnderlyingType(type), ToNumber(value))],
            IList list when StoredTypes.Is(type, typeof(List<>)) =>
            [
                Holding("_items", ToArray(list, arguments[0])),
                Holding("_size", list.Count),
                Holding("_version", 0),
            ],
            IDictionary map when StoredTypes.Is(type, typeof(Dictionary<,>)) =>
            [
                Holding("Version", 0),
                new("Comparer", typeof(IEqualityComparer<>).MakeGenericType(arguments[0]), null),
                Holding("HashSize", map.Count),
                Holding("KeyValuePairs", SortedPairs(map, typeof(KeyValuePair<,>).MakeGenericType(arguments))),
            ],
            _ when StoredTypes.Is(type, typeof(KeyValuePair<,>)) =>
            [
                new("key", arguments[0], type.GetProperty("Key")!.GetValue(value)),
                new("value", arguments[1], type.GetProperty("Value")!.GetValue(value)),
            ],
            _ when StoredTypes.IsSystem(type) => throw new NotSupportedException($"A save record cannot hold a {type}."),
            _ => [.. StoredTypes.FieldsOf(type).Select(field => new StoredMember(field.Name, field.FieldType, field.GetValue(value)))],
        };
    }

    private static StoredMember Holding(string name, object value) => new(name, value.GetType(), value);

    /// <summary>
    /// Gives a boxed number of the underlying type. An enum left as it is would be wrapped in a
    /// value__ member again without end.
    /// </summary>
    private static object ToNumber(object value) =>
        Convert.ChangeType(value, Enum.GetUnderlyingType(value.GetType()), CultureInfo.InvariantCulture);

    private static Array ToArray(ICollection items, Type elementType)
    {
        var array = Array.CreateInstance(elementType, items.Count);
        // The array has exactly the collection's count, so _items holds no spare slots. A
        // dictionary copies itself into an array of its own pair type.
        items.CopyTo(array, 0);
        return array;
    }

    private static Array SortedPairs(IDictionary map, Type pairType)
    {
        var pairs = ToArray(map, pairType);
        var keys = map.Keys.Cast<object>().Select(key => Convert.ToString(key, CultureInfo.InvariantCulture)).ToArray();
        // Keys and pairs were taken in the same order, so sorting the keys carries the pairs
        // along. Keys compare as text: 10 comes before 2.
        Array.Sort(keys, pairs, StringComparer.Ordinal);
        return pairs;
    }
}
