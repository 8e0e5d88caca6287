using Vorlique.Protocol;
using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

/// <summary>What the jury says of one look.</summary>
internal sealed class Critique(List<Piece> look, Contest contest, IReadOnlyList<Piece> wardrobe)
{
    private const double Trifle = 0.05; // About a quarter of a star.
    private const int ChangesToPair = 30, MostAccessories = 3;

    private readonly int stars = Jury.StarsOf(look, contest);
    private readonly List<Fault> worst = WorstOf(look, contest);
    private readonly Shade[] namedShades = [.. wardrobe.Select(piece => piece.Shade).Distinct().Where(shade => contest.Names(shade))];

    /// <summary>The worst fault first, and of the others all but trifles of colour or between two pieces.</summary>
    /// <param name="ofFriends">Against a friend's look, one that has earned all stars can still lose to a better one.</param>
    public IEnumerable<Remark> Write(bool ofFriends)
    {
        if (stars == Jury.MostStars && !(ofFriends && worst.Exists(fault => fault.Cost >= Trifle)))
        {
            var star = look.MaxBy(piece => (contest.FaultsOf(piece) is [], contest.Loves(piece), piece.Prominence * (contest.Names(piece.Shade) ? 2 : 1)));
            return [new("Perfect", [star!.Type], [])];
        }

        var fitting = wardrobe.Except(look).Where(piece => contest.FaultsOf(piece) is [])
            .Where(piece => piece.IsAccessory || (piece.Taste.Suits(contest.Taste) && GoesWithTheColours(piece)))
            .OrderByDescending(piece => (GoesWithTheColours(piece), piece.IsAccessory || contest.Names(piece.Shade) || piece.Shade.Tag != "ColorBlack"))
            .ThenByDescending(piece => (contest.Loves(piece), contest.Names(piece.Shade), piece.Shade.IsNeutral))
            .ToList();
        var mending = StepsAmong(fitting.ConvertAll(piece => (Piece[])[piece])).ToLookup(MendedBy, step => Array.ConvertAll(step, piece => piece.Id));
        return from fault in worst.Where((fault, index) => index is 0 || fault.Cost >= Trifle || !(IsOfTwo(fault) || fault.Name == "Color"))
               let better = fitting.Where(piece => fault.About.Contains(piece.Type) ? Helps(piece) && MendedBy([piece]) == fault : ServesFor(fault, piece))
               select new Remark(fault.Name, [.. fault.About], [.. mending[fault]]) { Better = [.. better.Select(piece => piece.Id)] };
    }

    /// <summary>
    /// Each piece is blamed once, for a fault of its own before its company, but with the cost of all for which no worse piece is, and
    /// together with others that have the same.
    /// </summary>
    private static List<Fault> WorstOf(List<Piece> worn, Contest contest)
    {
        List<Fault> told = [];
        foreach (var alike in Jury.FaultsOf(worn, contest).Where(fault => fault.Cost > 0)
            .GroupBy(fault => fault.About[0])
            .OrderByDescending(alike => alike.Sum(fault => fault.Cost)))
        {
            var untold = alike.Where(fault => !told.Exists(worse => fault.About.Contains(worse.About[0])));
            told.AddRange(untold.OrderByDescending(fault => (fault.About is [_], fault.Cost, fault.About[^1])).Take(1)
                .Select(fault => fault with { Cost = untold.Sum(each => each.Cost) }));
        }

        return told.GroupBy(fault => fault.About is [_] ? fault.Name : fault.About[0])
            .Select(alike => new Fault(alike.First().Name, alike.Sum(fault => fault.Cost), [.. alike.SelectMany(fault => fault.About)]))
            .OrderByDescending(fault => fault.Cost)
            .ToList();
    }

    private static bool IsOfTwo(Fault fault) => fault.Name is "Busy" or "Clashing" or "Uneven";

    /// <summary>Of two that do not go together, the first is to go.</summary>
    private static bool Concerns(Fault fault, string type) =>
        IsOfTwo(fault) ? Exclude(fault.About[0], type) : Array.Exists(fault.About, about => Exclude(about, type));

    /// <summary>The pieces to put on, or the worn one to take off, of which each step wins the next star.</summary>
    private List<Piece[]> StepsAmong(List<Piece[]> ones)
    {
        var extras = look.Where(worn => Extras.Contains(worn.Type)).Select(worn => (Piece[])[worn]);
        var steps = ones.Concat(extras).Where(step => WinsAStar(step) && MendedBy(step) is not null).ToList();
        if (steps.Exists(step => step[0].Price is 0 || look.Contains(step[0])))
        {
            return steps;
        }

        // She need not buy a piece where something that everyone has will do with another of hers, or a few accessories do so together.
        var best = ones.OrderByDescending(step => Jury.Merit(With(step), contest)).ToList();
        var pairs = from one in ones
                    where one[0].Price is 0
                    from other in best.Take(ChangesToPair)
                    where !Exclude(one[0].Type, other[0].Type)
                    select (Piece[])[.. one, .. other];
        var accessories = best.Where(step => step[0] is { Price: 0, IsAccessory: true } && !look.Exists(worn => worn.Type == step[0].Type))
            .DistinctBy(step => step[0].Type);
        var several = Enumerable.Range(1, MostAccessories).Select(count => accessories.Take(count).SelectMany(step => step).ToArray());
        return [.. steps, .. pairs.Concat(several).Where(WinsAStar)];
    }

    /// <summary>Nobody is sent from a garment in one of the theme's colours to one that only goes with them.</summary>
    private bool GoesWithTheColours(Piece piece) => contest.Names(piece.Shade) || (namedShades.All(named => named.ClashWith(piece.Shade) == 0)
        && !look.Exists(worn => Exclude(worn.Type, piece.Type) && !worn.SuitsAnyColour && contest.Names(worn.Shade)));

    /// <summary>The worst fault whose pieces it replaces or adds, if that is then gone. She is told of the theme's colours only.</summary>
    private Fault? MendedBy(Piece[] step)
    {
        var mended = worst.Find(fault => Array.TrueForAll(step, piece => Concerns(fault, piece.Type)));
        return FaultsWith(step).Any(fault => fault.Name == mended?.Name && fault.About.ToHashSet().SetEquals(mended.About))
            || (mended?.Name == "Color" && !step.Except(look).All(piece => contest.Names(piece.Shade))) ? null : mended;
    }

    /// <summary>What she is told to wear must not be blamed next, nor what she wears with it.</summary>
    private bool WinsAStar(Piece[] step) => contest.IsMetBy(With(step)) && Jury.StarsOf(With(step), contest) is var then && then > stars
        && (then == Jury.MostStars || !FaultsWith(step).Any(fault => Array.Exists(step, piece => fault.About.Contains(piece.Type))));

    /// <summary>It need not go with what is to go as well.</summary>
    private bool Helps(Piece piece) =>
        Jury.Merit(With([piece]), contest) > Jury.Merit(look, contest) && contest.IsMetBy(With([piece])) && !FaultsWith([piece]).Any(fault =>
            Concerns(fault, piece.Type) && (fault.About is [_] || !worst.Exists(other => Concerns(other, fault.About[^1]))));

    /// <summary>For the dress code, in place of an accessory of another kind that is to blame.</summary>
    private bool ServesFor(Fault fault, Piece piece) => piece.IsAccessory && look.Exists(worn => worn.IsAccessory && worn.Type != Socks && Concerns(fault, worn.Type)
        && !contest.IsMetBy([.. look.Except([worn])]) && contest.IsMetBy([.. With([piece]).Except([worn])]));

    /// <summary>For what she takes off she may want another accessory.</summary>
    private IEnumerable<Fault> FaultsWith(Piece[] step) =>
        Jury.FaultsOf(With(step), contest).Where(fault => fault is { Name: not "Plain", Cost: > 0 });

    private List<Piece> With(Piece[] step) =>
        [.. look.Where(worn => !Array.Exists(step, piece => Exclude(piece.Type, worn.Type))), .. step.Except(look)];
}
