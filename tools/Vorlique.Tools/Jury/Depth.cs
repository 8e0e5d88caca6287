using Vorlique.Backend;
using static Vorlique.Backend.Slots;

namespace Vorlique.Tools;

/// <summary>How much choice the wardrobe leaves to a player who wants to do well in a competition.</summary>
internal sealed class Depth(HouseContent content, Hearing hearing)
{
    private const double Well = 4;
    private const int LeastChoice = 2;

    private static readonly string[] Garments = [.. OnePieces, Top, .. Bottoms, Jacket];

    /// <summary>The designs of the main garment that suit it and lead a good look, with a choice of shoes and of bag or jewellery.</summary>
    public List<string> Ways()
    {
        // The main garment is the first that the dress code names.
        var named = hearing.Contest.Requirements.Select(wanted => wanted.Types).FirstOrDefault(types => types.Intersect(Garments).Any());
        var designs = (named ?? [Dress, Top]).SelectMany(type => content.Rails[type]).Where(hearing.IsMadeFor).GroupBy(piece => piece.Template);
        return [.. designs.Where(design => design.Any(LeadsAGoodLook)).Select(design => design.Key!)];
    }

    private bool LeadsAGoodLook(Piece main)
    {
        if (BestWith(main, hearing.HouseLooks.Concat(hearing.Finished).Where(look => look.Exists(worn => worn.Type == main.Type))) is not { } look)
        {
            return false;
        }

        foreach (var type in look.Select(worn => worn.Type).Except([main.Type]).ToList())
        {
            look = content.Rails[type].Select(piece => Swap(look, piece)).Where(MeetsTheCode).MaxBy(hearing.Merit)!;
        }

        return IsGood(look) && HasChoice(look, Shoes) && HasChoice(look, Purse, Earrings, Necklace);
    }

    private List<Piece>? BestWith(Piece main, IEnumerable<List<Piece>> looks) =>
        looks.Select(look => Swap(look, main)).Where(MeetsTheCode).MaxBy(hearing.Merit);

    private bool HasChoice(List<Piece> look, params string[] types) => types
        .SelectMany(type => content.Rails[type])
        .Where(piece => hearing.IsMadeFor(piece) && IsGood(Swap(look, piece)))
        .DistinctBy(piece => piece.Template)
        .Skip(LeastChoice - 1)
        .Any();

    private bool IsGood(List<Piece> look) => MeetsTheCode(look) && hearing.Stars(look) >= Well;

    private bool MeetsTheCode(List<Piece> look) => hearing.Contest.IsMetBy(look);

    private static List<Piece> Swap(List<Piece> look, Piece piece) => [.. look.Where(worn => worn.Type != piece.Type), piece];
}
