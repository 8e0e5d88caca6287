/*
 * Carries a file name and a path into its JSON, so that checks can report exactly where content is
 * wrong. Each derives the places of nested records, and the checks throw through Mistake.
 */
using System.Diagnostics.CodeAnalysis;
using Vorlique.Protocol;

namespace Vorlique.Game.Core;

/// <summary>A record of a content file, for saying where a mistake is.</summary>
internal readonly record struct ContentPlace(string File, string Path = "$")
{
    public IEnumerable<(T Record, ContentPlace Place)> Each<T>(IEnumerable<T>? records, string? field = null)
    {
        // Copied to locals because a lambda in a struct cannot capture its fields. From "$", the
        // field "goals" gives "$.goals[0]" for its first record; null records give none.
        var (file, list) = (File, field is null ? Path : $"{Path}.{field}");
        return (records ?? []).Select((record, index) => (record, new ContentPlace(file, $"{list}[{index}]")));
    }

    public ContentException Mistake(string field, string problem) => new(File, $"{Path}.{field}", problem);

    public void Require([DoesNotReturnIf(false)] bool condition, string field, string problem)
    {
        if (!condition)
        {
            throw Mistake(field, problem);
        }
    }

    public void Check(Taste? taste)
    {
        // Matches only when there is a mistake; a null taste passes.
        if (taste?.FindMistake() is var (field, problem))
        {
            throw Mistake($"taste.{field}", problem);
        }
    }

    public int Id(int id) => ContentIds.Claim(id, File, $"{Path}.id");
}
