namespace Vorlique.Engine;

/// <summary>A mistake in a content file, named by file and field.</summary>
public sealed class ContentException(string file, string? field, string problem)
    : Exception(field is null ? $"{file}: {problem}" : $"{file}, {field}: {problem}")
{
    public static void Unless(bool condition, string file, string field, string problem)
    {
        if (!condition)
        {
            throw new ContentException(file, field, problem);
        }
    }
}
