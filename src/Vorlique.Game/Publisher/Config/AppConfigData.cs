/*
 * Turns configuration text into typed records, for downloaded and stored copies alike. Parse
 * builds a JSON tree, strips its nulls, deserializes the rest and attaches the settings node to
 * the result. AppConfig takes null as the sign to try its next source.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vorlique.Game.Publisher;

/// <summary>The configuration document. Unknown fields are ignored; missing and null ones keep their defaults.</summary>
public sealed record AppConfigData
{
    public required AppConfigInfo info { get; init; }
    public required AppConfigSettings settings { get; init; }
    public List<AppConfigLocation> ads { get; init; } = [];
    public List<AppConfigAdNetwork> ad_networks { get; init; } = [];

    /// <summary>Null for anything but a whole, well-formed document.</summary>
    public static AppConfigData? Parse(string text)
    {
        // Empty text, which stands for a failed download, leaves here without a warning. Leading
        // white space or a top-level array is refused too.
        if (!text.StartsWith('{'))
        {
            return null;
        }

        try
        {
            var document = JsonNode.Parse(text, documentOptions: new JsonDocumentOptions { AllowDuplicateProperties = false });
            // Must run before deserializing: an explicit null would overwrite a default such as an
            // empty list. A null info or settings becomes a missing required member, which fails
            // the whole document.
            RemoveNulls(document);
            var parsed = document.Deserialize<AppConfigData>();
            // The node is attached after the nulls are gone, so readers of Written do not meet
            // them either.
            parsed?.settings.Written = document![nameof(settings)];
            return parsed;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Warning($"AppConfig: Failed to initialize AppConfig with error: {error.Message}");
            return null;
        }
    }

    private static void RemoveNulls(JsonNode? node)
    {
        if (node is JsonArray array)
        {
            // Later items move up: 1, null, 2 becomes 1, 2.
            array.RemoveAll(item => item is null);
            array.ToList().ForEach(RemoveNulls);
        }
        else if (node is JsonObject record)
        {
            // Loops over a copy, because removing from the object while enumerating it would
            // throw. An object whose fields were all null stays, empty, and its record takes the
            // defaults.
            foreach (var (name, value) in record.ToList())
            {
                RemoveNulls(value);
                if (value is null)
                {
                    record.Remove(name);
                }
            }
        }
    }
}

public sealed record AppConfigInfo
{
    public string bundle_id { get; init; } = "";
    public string title { get; init; } = "";
    public string updated { get; init; } = "";
    public string updated_readable { get; init; } = "";
    public string production_app_id { get; init; } = "";
    public string app_version { get; init; } = "";
    public string platform { get; init; } = "";

    /// <summary>The device's country as the server saw it.</summary>
    public string country { get; init; } = "";
}
