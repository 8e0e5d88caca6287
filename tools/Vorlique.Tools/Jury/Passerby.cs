using Vorlique.Backend;
using static Vorlique.Backend.Slots;

namespace Vorlique.Tools;

/// <summary>Meets a dress code with anything from no care to much. She goes by the picker's filters, and never asks the jury.</summary>
internal sealed class Passerby(HouseContent content, Random random)
{
    private const double Barefoot = 0.03;

    /// <summary>How many tiles she looks at before she takes one.</summary>
    private static readonly int[] Patience = [1, 2, 5, 15, 40];

    private static readonly double[] LoveOfExtras = [0, 0.2, 0.4, 0.6];

    private static readonly string[][] Silhouettes = [[Dress], [Dress], [Top, Pants], [Top, Skirt], [Top, Shorts]];

    public List<Piece> DressFor(Contest contest)
    {
        var (patience, love) = (Any(Patience), Any(LoveOfExtras));
        var extras = Extras.Where(type => random.NextDouble() < (type is Socks or Hat or Jacket ? love / 2 : love));
        string[] rest = [.. random.NextDouble() < Barefoot ? extras : extras.Prepend(Shoes)];
        return Assemble(contest, rest, (tiles, look) => random.GetItems(tiles, patience).MaxBy(piece => Appeal(piece, look, contest))!);
    }

    /// <summary>An outfit with shoes and these extras, each piece any one of those that she likes best beside the rest.</summary>
    public List<Piece> DressFor(Contest contest, string[] extras, Func<Piece, List<Piece>, double> liking) =>
        Assemble(contest, [Shoes, .. extras], (tiles, look) => tiles.MaxBy(piece => liking(piece, look) + random.NextDouble())!);

    /// <summary>The types that cover her and leave room for what the competition asks.</summary>
    private static string[][] SilhouettesFor(Contest contest)
    {
        var asked = contest.Requirements.SelectMany(wanted => wanted.Types).Except([Shoes, .. Extras]).ToList();
        return asked.Contains(Swimwear) ? [[Swimwear]] : Array.FindAll(Silhouettes, types => asked.TrueForAll(types.Contains));
    }

    private List<Piece> Assemble(Contest contest, string[] rest, Func<Piece[], List<Piece>, Piece> choose)
    {
        string[] types = [.. Any(SilhouettesFor(contest)).Union(contest.Requirements.SelectMany(wanted => wanted.Types)).Union(rest)];
        while (true)
        {
            // A requirement that names no type falls on any one piece.
            var demands = contest.Requirements.ToLookup(wanted => Any(wanted.Types is [] ? types : wanted.Types));
            var rails = types.Select(type => content.Rails[type].Where(piece => demands[type].All(each => each.IsMetBy(piece))).ToArray());
            if (rails.All(tiles => tiles is not []))
            {
                return rails.Aggregate(new List<Piece>(), (look, tiles) => [.. look, choose(tiles, look)]);
            }
        }
    }

    private double Appeal(Piece piece, List<Piece> look, Contest contest) =>
        contest.Theme.Count(piece.Tags.Contains) + (piece.Shade.IsNeutral || look.Exists(worn => worn.Shade.Tag == piece.Shade.Tag) ? 1 : 0)
        + 2 * random.NextDouble();

    private T Any<T>(T[] choices) => choices[random.Next(choices.Length)];
}
