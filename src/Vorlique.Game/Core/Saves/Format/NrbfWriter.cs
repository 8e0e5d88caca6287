/*
 * Serializes an object graph into a byte array, breadth first. Write emits the header and library
 * records, then the root, then whatever waits in the queue, and last the end mark. WriteObject
 * takes an object's members from StoredMember.Of and passes each to WriteValue, which writes
 * primitives, texts and value types in place but leaves only a reference for other objects and
 * queues them. Ids come from one counter, and a type is described in full just once, so the order
 * of writing decides what later records can refer to.
 */
using System.Formats.Nrbf;

namespace Vorlique.Game.Core;

/// <summary>Writes an object tree as one MS-NRBF message.</summary>
internal sealed class NrbfWriter
{
    private const int RootId = 1;
    private const int LibraryId = 2;

    private readonly BinaryWriter output;
    /// <summary>
    /// Maps each type to the id of the first object written with it, whose record holds the full
    /// description. The id is negative when that object was a value type.
    /// </summary>
    private readonly Dictionary<Type, int> describedBy = [];
    /// <summary>
    /// Objects already referred to but not yet written. Nothing is merged: an object held in two
    /// places is queued and written twice, under two ids.
    /// </summary>
    private readonly Queue<(object Value, int Id)> referenced = [];
    /// <summary>
    /// The root and the library hold ids 1 and 2, so the first id given out is 3.
    /// </summary>
    private int lastId = LibraryId;

    private NrbfWriter(BinaryWriter output) => this.output = output;

    /// <summary>
    /// The numbers go into the message as they are, so they must keep the values that the format
    /// defines.
    /// </summary>
    private enum MemberKind : byte { Primitive = 0, String = 1, SystemClass = 3, Class = 4, StringArray = 6, PrimitiveArray = 7 }

    public static byte[] Write(object root)
    {
        using var stream = new MemoryStream();
        using var output = new BinaryWriter(stream);
        new NrbfWriter(output).WriteMessage(root);
        return stream.ToArray();
    }

    /// <summary>
    /// Primitives and strings also live in the system assembly, so they must be matched before
    /// IsSystem is asked. An int[] gives PrimitiveArray, a List of records SystemClass, and an
    /// array of records Class.
    /// </summary>
    private static MemberKind KindOf(Type type) => type switch
    {
        _ when StoredTypes.IsPrimitive(type) => MemberKind.Primitive,
        _ when type == typeof(string) => MemberKind.String,
        _ when type == typeof(string[]) => MemberKind.StringArray,
        _ when type.IsArray && StoredTypes.IsPrimitive(type.GetElementType()!) => MemberKind.PrimitiveArray,
        _ => StoredTypes.IsSystem(type) ? MemberKind.SystemClass : MemberKind.Class,
    };

    private void WriteMessage(object root)
    {
        const int NoHeaders = -1;
        const int MajorVersion = 1;
        const int MinorVersion = 0;
        Begin(SerializationRecordType.SerializedStreamHeader, RootId, NoHeaders, MajorVersion, MinorVersion);
        Begin(SerializationRecordType.BinaryLibrary, LibraryId);
        output.Write(StoredTypes.Library);

        WriteObject(root, RootId);
        while (referenced.TryDequeue(out var next))
        {
            // A record that contains itself is queued anew each time it is written, so the queue
            // would never empty without this limit.
            if (output.BaseStream.Length > SaveSerializer.MaxBytes)
            {
                throw new InvalidDataException("The save is too large, or one of its records contains itself.");
            }
            WriteObject(next.Value, next.Id);
        }
        Begin(SerializationRecordType.MessageEnd);
    }

    private void WriteObject(object value, int id)
    {
        if (value is Array array)
        {
            WriteArray(array, id);
            return;
        }
        var members = StoredMember.Of(value);
        // Later objects of a type name only the id of the described one, and their values are read
        // by its layout. StoredMember.Of must therefore give the same members in the same order
        // for every object of a type.
        if (describedBy.TryAdd(value.GetType(), id))
        {
            Describe(value.GetType(), members, id);
        }
        else
        {
            Begin(SerializationRecordType.ClassWithId, id, describedBy[value.GetType()]);
        }
        foreach (var member in members)
        {
            WriteValue(member.Value);
        }
    }

    private void Describe(Type type, StoredMember[] members, int id)
    {
        var isSystem = StoredTypes.IsSystem(type);
        Begin(isSystem ? SerializationRecordType.SystemClassWithMembersAndTypes : SerializationRecordType.ClassWithMembersAndTypes, id);
        output.Write(StoredTypes.NameOf(type));
        output.Write(members.Length);
        // The format wants all names, then all kinds, then all details, hence three passes. A
        // List<int> gives the names _items, _size and _version, the kinds 7, 0, 0 and the
        // primitive code 8 three times.
        Array.ForEach(members, member => output.Write(member.Name));
        Array.ForEach(members, member => output.Write((byte)KindOf(member.Type)));
        Array.ForEach(members, member => WriteTypeDetail(member.Type));
        if (!isSystem)
        {
            output.Write(LibraryId);
        }
    }

    /// <summary>
    /// Adds what the kind alone leaves open. Strings and string arrays need nothing more, and a
    /// game class also names its library.
    /// </summary>
    private void WriteTypeDetail(Type type)
    {
        switch (KindOf(type))
        {
            case MemberKind.Primitive or MemberKind.PrimitiveArray:
                output.Write(StoredTypes.PrimitiveCode(type.GetElementType() ?? type));
                break;
            case MemberKind.SystemClass:
                output.Write(StoredTypes.NameOf(type));
                break;
            case MemberKind.Class:
                output.Write(StoredTypes.NameOf(type));
                output.Write(LibraryId);
                break;
        }
    }

    private void WriteArray(Array array, int id)
    {
        const byte SingleDimension = 0;
        var elementType = array.GetType().GetElementType()!;
        switch (KindOf(array.GetType()))
        {
            case MemberKind.PrimitiveArray:
                Begin(SerializationRecordType.ArraySinglePrimitive, id, array.Length);
                WriteTypeDetail(elementType);
                break;
            case MemberKind.StringArray:
                Begin(SerializationRecordType.ArraySingleString, id, array.Length);
                break;
            default:
                Begin(SerializationRecordType.BinaryArray, id);
                output.Write(SingleDimension);
                output.Write(array.Rank);
                output.Write(array.Length);
                output.Write((byte)KindOf(elementType));
                WriteTypeDetail(elementType);
                break;
        }
        // Gives the same bytes as the loop below, without boxing each one.
        if (array is byte[] bytes)
        {
            output.Write(bytes);
            return;
        }
        foreach (var element in array)
        {
            WriteValue(element);
        }
    }

    private void WriteValue(object? value)
    {
        switch (value)
        {
            case null:
                Begin(SerializationRecordType.ObjectNull);
                break;
            case string text:
                Begin(SerializationRecordType.BinaryObjectString, ++lastId);
                output.Write(text);
                break;
            // Primitives carry no record header, because the class or array description has
            // already told their type. Enums are not in that table and fall through to the next
            // case, as objects with a single value__ member.
            case ValueType when StoredTypes.IsPrimitive(value.GetType()):
                WritePrimitive(value);
                break;
            case ValueType:
                // Value types lie inside their owner, under a negative id.
                WriteObject(value, -++lastId);
                break;
            default:
                // The queued id and the reference written next must be the same, so the counter
                // moves only once here.
                referenced.Enqueue((value, ++lastId));
                Begin(SerializationRecordType.MemberReference, lastId);
                break;
        }
    }

    /// <summary>
    /// Needs a case for each type in StoredTypes.PrimitiveCodes: one without a case would write
    /// nothing and shift all that follows.
    /// </summary>
    private void WritePrimitive(object value)
    {
        const int DateKindShift = 62;
        switch (value)
        {
            case bool flag: output.Write(flag); break;
            case byte number: output.Write(number); break;
            case short number: output.Write(number); break;
            case int number: output.Write(number); break;
            case uint number: output.Write(number); break;
            case long number: output.Write(number); break;
            case float number: output.Write(number); break;
            case double number: output.Write(number); break;
            case TimeSpan span: output.Write(span.Ticks); break;
            // Ticks fit in the lower 62 bits, leaving the top two for the kind; Utc, which is 1,
            // sets bit 62.
            case DateTime date: output.Write(date.Ticks | ((long)date.Kind << DateKindShift)); break;
        }
    }

    private void Begin(SerializationRecordType record, params ReadOnlySpan<int> numbers)
    {
        output.Write((byte)record);
        foreach (var number in numbers)
        {
            output.Write(number);
        }
    }
}
