using System.Collections.Concurrent;
using System.Reflection;

namespace Vorlique.Game.Core;

/// <summary>How the types of save records are named and laid out in the stored format.</summary>
internal static class StoredTypes
{
    public const string Library = "Vorlique";

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> Fields = new();

    private static readonly Dictionary<Type, byte> PrimitiveCodes = new()
    {
        [typeof(bool)] = 1,
        [typeof(byte)] = 2,
        [typeof(double)] = 6,
        [typeof(short)] = 7,
        [typeof(int)] = 8,
        [typeof(long)] = 9,
        [typeof(float)] = 11,
        [typeof(TimeSpan)] = 12,
        [typeof(DateTime)] = 13,
        [typeof(uint)] = 15,
    };

    public static bool IsPrimitive(Type type) => PrimitiveCodes.ContainsKey(type);

    public static byte PrimitiveCode(Type type) => PrimitiveCodes[type];

    public static bool IsSystem(Type type) => type.IsArray ? IsSystem(type.GetElementType()!) : type.Assembly == typeof(object).Assembly;

    public static bool Is(Type type, Type definition) => type.IsGenericType && type.GetGenericTypeDefinition() == definition;

    /// <summary>The game's own types go by their bare names, so that moving one to another namespace breaks no save.</summary>
    public static string NameOf(Type type)
    {
        if (type.IsArray)
        {
            return NameOf(type.GetElementType()!) + "[]";
        }
        if (type.IsGenericType)
        {
            var arguments = type.GenericTypeArguments.Select(each => $"[{NameOf(each)}, {(IsSystem(each) ? "mscorlib" : Library)}]");
            return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', arguments)}]";
        }
        return IsSystem(type) ? type.FullName! : type.Name;
    }

    /// <summary>The public fields in declaration order, inherited ones first.</summary>
    public static FieldInfo[] FieldsOf(Type type) => Fields.GetOrAdd(type, static type =>
    [
        .. type.BaseType is { } parent ? FieldsOf(parent) : [],
        .. type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            .Where(field => !field.IsDefined(typeof(NonSerializedAttribute)))
            .OrderBy(field => field.MetadataToken),
    ]);
}
