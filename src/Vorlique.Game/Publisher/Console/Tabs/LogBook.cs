using Microsoft.Extensions.Logging;

namespace Vorlique.Game.Publisher;

/// <summary>What one row of a text tab says.</summary>
public sealed record LogLine(string full_text, LogLevel Level = LogLevel.Information)
{
    private const int ShortLength = 100;

    /// <summary>The service whose switch decides whether the row shows.</summary>
    public SDKDebug.ServiceName? Service { get; init; }

    public bool StartsOpen { get; init; }

    public string short_text => full_text.Split('\n')[0] is var first && first.Length > ShortLength ? first[..ShortLength] + "..." : first;
}

/// <summary>The latest lines of a text tab, kept whether or not the tab shows.</summary>
public sealed class LogBook
{
    public const int rows_limit = 50;

    private readonly Queue<LogLine> lines = new();

    /// <summary>How many lines were ever added, the dropped ones included.</summary>
    public long Added { get; private set; }

    public string Text => string.Concat(lines.Select(line => $"{line.full_text}\n"));

    public void Add(LogLine line)
    {
        Added++;
        lines.Enqueue(line);
        if (lines.Count > rows_limit)
        {
            lines.Dequeue();
        }
    }

    /// <summary>The kept lines that came after <see cref="Added"/> had that value, oldest first.</summary>
    public LogLine[] Since(long added) => [.. lines.TakeLast((int)Math.Min(Added - added, rows_limit))];
}
