using System.Globalization;

namespace Vorlique.Tools;

/// <summary>Two looks for one competition, as a line of <c>pairs.txt</c> holds them: number, competition, and the ids of A and B.</summary>
internal sealed record LookPair(int Number, int Competition, int[] A, int[] B)
{
    public const string FileName = "pairs.txt";

    public static LookPair Parse(string line)
    {
        int[][] fields = [.. line.Split(' ').Select(field => Array.ConvertAll(field.Split(','), Integer))];
        return new LookPair(fields[0][0], fields[1][0], fields[2], fields[3]);

        static int Integer(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }

    public override string ToString() => FormattableString.Invariant($"{Number} {Competition} {string.Join(',', A)} {string.Join(',', B)}");
}
