using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vorlique.Services;

/// <summary>
/// The JSON of database records: public fields only, base class first, enums as integers. Properties and fields marked
/// <c>[JsonIgnore]</c> are left out; missing keys keep their defaults and unknown keys are ignored.
/// </summary>
public static class RecordJson
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    /// <exception cref="JsonException">The JSON does not have the record's shape.</exception>
    public static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options);

    private static void KeepFields(JsonTypeInfo type)
    {
        foreach (var member in type.Properties.ToList())
        {
            if (member.AttributeProvider is FieldInfo field)
            {
                member.Order = AncestorCount(field.DeclaringType);
            }
            else
            {
                type.Properties.Remove(member);
            }
        }

        static int AncestorCount(Type? type) => type is null ? 0 : 1 + AncestorCount(type.BaseType);
    }
}
