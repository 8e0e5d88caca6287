/*
 * Turns a link's query into the argument array for a route method. GetMethodParameters calls
 * ArgumentFor for each parameter, which looks the name up and passes the escaped text to
 * ConvertParameter; ConvertOne then converts each single piece. A piece that does not convert
 * throws, and ArgumentFor logs that and gives null.
 */
using System.Globalization;
using System.Reflection;

namespace Vorlique.Game.Publisher;

public sealed partial class DeepLinkingManager
{
    /// <summary>A parameter that is absent or does not convert stays empty. Null when the query names a key twice.</summary>
    public static object?[]? GetMethodParameters(MethodInfo method, Uri link) =>
        link.ParseQueryString() is { } query ? [.. method.GetParameters().Select(parameter => ArgumentFor(parameter, query))] : null;

    /// <summary>Converts a value that is still escaped: an enumeration by name, an array by its pieces between semicolons.</summary>
    public static object ConvertParameter(string value, Type type)
    {
        // Unescaping comes before the split, so %3B parts pieces as a bare semicolon does: 1%3B2
        // for an int[] gives 1 and 2.
        var text = Uri.UnescapeDataString(value);
        return type.IsArray ? ConvertParameters(text.Split(';'), type.GetElementType()!) : ConvertOne(text, type);
    }

    public static Array ConvertParameters(string[] values, Type elementType)
    {
        var converted = Array.CreateInstance(elementType, values.Length);
        foreach (var (index, value) in values.Index())
        {
            converted.SetValue(ConvertOne(value, elementType), index);
        }

        return converted;
    }

    /// <summary>
    /// Enumeration names must match in case, and the text 3 is refused because no member has that
    /// name.
    /// </summary>
    private static object ConvertOne(string text, Type type) =>
        !type.IsEnum ? Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
        : Enum.IsDefined(type, text) ? Enum.Parse(type, text)
        : throw new FormatException($"There is no member '{text}'.");

    private static object? ArgumentFor(ParameterInfo parameter, IReadOnlyDictionary<string, string> query)
    {
        try
        {
            return query.TryGetValue(parameter.Name!, out var value) ? ConvertParameter(value, parameter.ParameterType) : null;
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException)
        {
            Debug($"Error! Provided parameter {parameter.Name} cannot be converted to {parameter.ParameterType.Name}. "
                + $"\nFull message: {error.Message}");
            return null;
        }
    }
}
