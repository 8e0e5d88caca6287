/*
 * Rebuilds a save map from an MS-NRBF message by walking the decoded records alongside the type
 * that the caller expects. ReadMap decodes the bytes, checks the root's type name and starts Read,
 * which picks a builder by expected type; the builders for arrays, dictionaries and records call
 * back into Read one level deeper for their parts. One budget, set from the message's size and
 * drained by Spend, covers the whole walk, so each message needs a new reader. A root of another
 * name gives null, while content that does not fit throws.
 */
using System.Collections;
using System.Formats.Nrbf;
using System.Runtime.CompilerServices;

namespace Vorlique.Game.Core;

/// <summary>
/// Builds objects from an MS-NRBF message. The expected type decides what is built: a class name in the data can only choose
/// among the allowed record classes.
/// </summary>
internal sealed class NrbfReader
{
    /// <summary>
    /// The root is read at depth 0 and each field, array element, key or value one deeper, so depth
    /// 32 still passes and 33 throws.
    /// </summary>
    private const int MaxDepth = 32;

    // References and runs of nulls let a few bytes stand for very many values and long texts, so the message's size bounds them.
    private long valuesLeft;

    private NrbfReader(long maxValues) => valuesLeft = maxValues;

    public static Dictionary<TKey, TValue>? ReadMap<TKey, TValue>(byte[] bytes) where TKey : notnull
    {
        var root = NrbfDecoder.Decode(new MemoryStream(bytes));
        return IsNamedLike(root, typeof(Dictionary<TKey, TValue>))
            ? (Dictionary<TKey, TValue>?)new NrbfReader(bytes.Length * 2L).Read(root, typeof(Dictionary<TKey, TValue>), 0)
            : null;
    }

    /// <summary>
    /// Type arguments are compared by bare name, without namespace or assembly, because
    /// StoredTypes.NameOf writes the game's own types that way.
    /// </summary>
    private static bool IsNamedLike(SerializationRecord record, Type generic) =>
        record.TypeName.IsConstructedGenericType
        && record.TypeName.GetGenericTypeDefinition().FullName == generic.GetGenericTypeDefinition().FullName
        && record.TypeName.GetGenericArguments().Select(each => each.Name)
            .SequenceEqual(generic.GenericTypeArguments.Select(each => each.Name));

    private static InvalidDataException Unexpected(Type type) => new($"The save holds something else where a {type.Name} belongs.");

    private object? Read(object? stored, Type type, int depth)
    {
        // A visit costs one plus the length of a text, so a 10-character string costs 11 each time
        // it is reached.
        Spend(1 + ((stored as string)?.Length ?? 0));
        // The order of the arms matters: depth is tested before anything recurses, and a system
        // type other than a list or dictionary never gets to ReadRecord. Plain values must match
        // exactly, so an int where a long belongs is refused, as is null for a value type.
        return stored switch
        {
            _ when depth > MaxDepth => throw new InvalidDataException("The save is nested too deeply."),
            null when !type.IsValueType => null,
            PrimitiveTypeRecord primitive => Read(primitive.Value, type, depth),
            ArrayRecord array when type.IsArray => ReadArray(array, type.GetElementType()!, depth),
            ClassRecord record when type.IsEnum => Enum.ToObject(type, record.GetRawValue("value__")!),
            ClassRecord record when StoredTypes.Is(type, typeof(List<>)) => ReadList(record, type, depth),
            ClassRecord record when StoredTypes.Is(type, typeof(Dictionary<,>)) => ReadDictionary(record, type, depth),
            ClassRecord record when !StoredTypes.IsSystem(type) => ReadRecord(record, type, depth),
            _ when stored?.GetType() == type => stored,
            _ => throw Unexpected(type),
        };
    }

    private Array ReadArray(ArrayRecord record, Type elementType, int depth)
    {
        if (StoredTypes.IsPrimitive(elementType) || elementType == typeof(string))
        {
            // Charged before GetArray allocates, since a short run of nulls can claim a huge
            // length.
            Spend(record.Lengths[0]);
            // The clone gives each place that refers to this record an array of its own.
            var values = (Array)record.GetArray(elementType.MakeArrayType()).Clone();
            Spend((values as string?[])?.Sum(text => text?.Length ?? 0) ?? 0);
            return values;
        }
        var elements = ElementsOf(record);
        var array = Array.CreateInstance(elementType, elements.Length);
        for (var i = 0; i < elements.Length; i++)
        {
            array.SetValue(Read(elements[i], elementType, depth + 1), i);
        }
        return array;
    }

    private IList ReadList(ClassRecord record, Type type, int depth)
    {
        var items = ReadArray(record.GetArrayRecord("_items") ?? throw Unexpected(type), type.GenericTypeArguments[0], depth);
        var list = (IList)Activator.CreateInstance(type)!;
        // The stored array may be longer than the list, for example 4 slots for 3 items, so _size
        // decides how many count. A _size beyond the array throws, which SaveSerializer reports as
        // damaged data.
        for (var i = 0; i < record.GetInt32("_size"); i++)
        {
            list.Add(items.GetValue(i));
        }
        return list;
    }

    private IDictionary ReadDictionary(ClassRecord record, Type type, int depth)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        // A map stored without pairs reads as empty. The stored comparer, size and version are
        // ignored, and a repeated key makes Add throw.
        var pairs = record.HasMember("KeyValuePairs") ? ElementsOf(record.GetArrayRecord("KeyValuePairs")!) : [];
        foreach (var pair in pairs.Cast<ClassRecord>())
        {
            var key = Read(pair.GetRawValue("key"), type.GenericTypeArguments[0], depth + 1) ?? throw Unexpected(type);
            map.Add(key, Read(pair.GetRawValue("value"), type.GenericTypeArguments[1], depth + 1));
        }
        return map;
    }

    /// <summary>A field that the stored record lacks keeps its default, so a record class can grow.</summary>
    private object ReadRecord(ClassRecord record, Type declared, int depth)
    {
        var name = record.TypeName.FullName;
        var type = name == declared.Name ? declared : SaveRecords.Find(name);
        if (type is null || !declared.IsAssignableFrom(type))
        {
            // SaveSerializer.MetUnknownClass recognises an unknown class by this inner exception;
            // a known class in the wrong place carries none.
            var cause = type is null ? new TypeLoadException($"No record class is named '{name}'.") : null;
            throw new InvalidDataException($"The save names the class '{name}', which is not an allowed {declared.Name}.", cause);
        }
        // Running the constructor gives fields that the data lacks their initial values. A type
        // without a public parameterless one starts zeroed.
        var instance = type.GetConstructor([])?.Invoke(null) ?? RuntimeHelpers.GetUninitializedObject(type);
        foreach (var field in StoredTypes.FieldsOf(type).Where(field => record.HasMember(field.Name)))
        {
            field.SetValue(instance, Read(record.GetRawValue(field.Name), field.FieldType, depth + 1));
        }
        return instance;
    }

    private SerializationRecord?[] ElementsOf(ArrayRecord record)
    {
        // Pays for the slots before they are allocated; Read then charges each element again.
        Spend(record.Lengths[0]);
        return ((SZArrayRecord<SerializationRecord>)record).GetArray();
    }

    private void Spend(int values)
    {
        valuesLeft -= values;
        if (valuesLeft < 0)
        {
            throw new InvalidDataException("The save claims more values than its size can hold.");
        }
    }
}
