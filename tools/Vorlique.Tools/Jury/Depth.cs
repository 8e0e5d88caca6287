using Vorlique.Backend;
using static Vorlique.Backend.Slots;

namespace Vorlique.Tools;

/// <summary>How much choice the wardrobe leaves to a player who wants to do well in a competition.</summary>
internal sealed class Depth(HouseContent content, Hearing hearing)
{
    private const double Well = 4;
    private const int LeastChoice = 2;

    private static readonly string[] Garments = [.. OnePieces, Top, .. Bottoms, Jacket];

    /// <summary>The fitting designs of the main garment that lead a good look, with a choice of shoes and of bag or jewellery.</summary>
    public List<string> Ways()
    {
        // The main garment is the first that the dress code names.
        var named = hearing.Contest.Requirements.Select(wanted => wanted.Types).FirstOrDefault(types => types.Intersect(Garments).Any());
        var pieces = (named ?? [Dress, Top]).SelectMany(type => content.Rails[type]).Where(hearing.IsMadeFor);
        return [.. pieces.GroupBy(piece => piece.Template).Where(design => design.Any(LeadsAGoodLook)).Select(design => design.Key!)];
    }

    private bool LeadsAGoodLook(Piece main)
    {
        var starts = hearing.HouseLooks.Concat(hearing.Finished).Where(each => each.Exists(worn => worn.Type == main.Type));
        if (starts.Select(each => Swap(each, main)).Where(MeetsTheCode).MaxBy(hearing.Merit) is not { } look)
        {
            return false;
        }

        foreach (var type in look.Select(worn => worn.Type).Except([main.Type]).ToList())
        {
            look = content.Rails[type].Select(piece => Swap(look, piece)).Where(MeetsTheCode).MaxBy(hearing.Merit)!;
        }

        return IsGood(look) && HasChoice(look, Shoes) && HasChoice(look, Purse, Earrings, Necklace);
    }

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
