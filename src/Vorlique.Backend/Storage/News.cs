namespace Vorlique.Backend;

/// <summary>A change as the feed carries it and listeners need it: where it was, but not what was written.</summary>
internal sealed record Touch(NodePath Path, bool IsPruning = false);

/// <summary>What processes tell each other of their commits.</summary>
internal sealed class News
{
    private const char PruningMark = '-';
    private const char RevocationMark = '!';

    public List<Touch> Touches { get; } = [];

    /// <summary>The accounts that may have lost a sign-in.</summary>
    public HashSet<string> Revoked { get; } = [];

    public bool IsEmpty => Touches.Count + Revoked.Count == 0;

    /// <summary>Reads the lines that <see cref="ToString"/> writes, of any number of commits.</summary>
    public static News Parse(string lines)
    {
        var news = new News();
        foreach (var line in lines.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == RevocationMark)
            {
                news.Revoked.Add(line[1..]);
            }
            else
            {
                news.Touches.Add(new Touch(NodePath.Parse(line.TrimStart(PruningMark)), line[0] == PruningMark));
            }
        }

        return news;
    }

    public override string ToString() => string.Join('\n', Touches
        .Select(touch => touch.IsPruning ? $"{PruningMark}{touch.Path}" : touch.Path.ToString())
        .Concat(Revoked.Select(userId => $"{RevocationMark}{userId}")));
}
