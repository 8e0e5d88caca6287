using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Engine;

/// <summary>Reads the files under the content folder. Paths are relative to it and use forward slashes.</summary>
public static class Content
{
    private static readonly JsonSerializerOptions Json = new()
    {
        PropertyNameCaseInsensitive = true,
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false), new ColorConverter(), new VectorConverter() },
    };

    public static string FullPath(string path) => Path.Combine(Runtime.Current.Settings.ContentFolder, path);

    public static bool Exists(string path) => File.Exists(FullPath(path));

    public static string ReadText(string path) =>
        Exists(path) ? File.ReadAllText(FullPath(path)) : throw new ContentException(path, null, "the file is missing");

    /// <summary>Reads JSON: enums by name, colours as "#RRGGBB[AA]", vectors as [x, y]. Unknown and missing members are refused.</summary>
    public static T Read<T>(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(ReadText(path), Json) ?? throw new ContentException(path, null, "the file is empty");
        }
        catch (JsonException error)
        {
            throw new ContentException(path, error.Path, error.Message);
        }
    }

    /// <summary>Does ahead the reflection that is most of a type's first <see cref="Read"/>. It needs no runtime.</summary>
    public static void Prepare<T>()
        where T : class => JsonSerializer.Deserialize<T>("null", Json);

    /// <summary>The paths of the matching files in a folder and below it, in a fixed order.</summary>
    public static IReadOnlyList<string> Files(string folder, string pattern) => Directory.Exists(FullPath(folder))
        ? [.. Directory.EnumerateFiles(FullPath(folder), pattern, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(FullPath(""), file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)]
        : [];

    private sealed class ColorConverter : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Color.TryParse(reader.GetString(), out var color) ? color : throw new JsonException("A colour is #RRGGBB or #RRGGBBAA.");

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString());
    }

    private sealed class VectorConverter : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y]
                ? new Vector2(x, y)
                : throw new JsonException("A vector is [x, y].");

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new[] { value.X, value.Y }, options);
    }
}
