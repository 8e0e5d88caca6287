using Vorlique.Protocol;
using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

/// <summary>What the jury says of one look.</summary>
internal sealed class Critique(List<Piece> look, Contest contest, IReadOnlyList<Piece> wardrobe)
{
    private const double Trifle = 0.05; // About a quarter of a star.
    private const int ChangesToPair = 30, MostAccessories = 3;

    private readonly double merit = Jury.Merit(look, contest);
    private readonly List<Fault> worst = WorstOf(look, contest);
    private readonly Shade[] namedShades = [.. wardrobe.Select(piece => piece.Shade).Distinct().Where(contest.Names)];

    /// <summary>The worst fault first, and of the others all but trifles of colour or between two pieces.</summary>
    /// <param name="ofFriends">Against a friend's look, one that has earned all stars can still lose to a better one.</param>
    public IEnumerable<Remark> Write(bool ofFriends)
    {
        if (Jury.StarsFor(merit) == Jury.MostStars && !(ofFriends && worst.Exists(fault => fault.Cost >= Trifle)))
        {
            var star = look.MaxBy(piece => (contest.FaultsOf(piece) is [], contest.Loves(piece), piece.Prominence * (contest.Names(piece.Shade) ? 2 : 1)));
            return [new("Perfect", [star!.Type], [])];
        }

        var fitting = (
            from piece in wardrobe.Except(look)
            where contest.FaultsOf(piece) is []
            let goesWithTheColours = GoesWithTheColours(piece)
            where piece.IsAccessory || (goesWithTheColours && piece.Taste.Suits(contest.Taste))
            orderby goesWithTheColours descending,
                piece.IsAccessory || contest.Names(piece.Shade) || piece.Shade.Tag != "ColorBlack" descending,
                contest.Loves(piece) descending,
                contest.Names(piece.Shade) descending,
                piece.Shade.IsNeutral descending
            select piece).ToList();
        var trials = Try(fitting.Select(piece => (Piece[])[piece])).ToList();
        var steps = StepsAmong(fitting, trials).ToLookup(trial => trial.Mended, trial => Array.ConvertAll(trial.Step, piece => piece.Id));
        var helpful = trials.Where(Helps).ToLookup(trial => trial.Mended, trial => trial.Step[0]);
        return from fault in worst.Where((fault, index) => index is 0 || fault.Cost >= Trifle || !(IsOfTwo(fault) || fault.Name == "Color"))
               let better = fitting.Where(piece => helpful[fault].Contains(piece) || ServesFor(fault, piece))
               select new Remark(fault.Name, fault.About, [.. steps[fault]]) { Better = [.. better.Select(piece => piece.Id)] };
    }

    /// <summary>
    /// Each piece is blamed once, for a fault of its own before its company, but with the cost of all for which no worse piece is, and
    /// together with others that have the same.
    /// </summary>
    private static List<Fault> WorstOf(List<Piece> worn, Contest contest)
    {
        List<Fault> told = [];
        foreach (var ofPiece in Jury.FaultsOf(worn, contest).Where(fault => fault.Cost > 0)
            .GroupBy(fault => fault.About[0])
            .OrderByDescending(ofPiece => ofPiece.Sum(fault => fault.Cost)))
        {
            var untold = ofPiece.Where(fault => !told.Exists(worse => fault.About.Contains(worse.About[0]))).ToList();
            if (untold.MaxBy(fault => (fault.About is [_], fault.Cost, fault.About[^1])) is { } main)
            {
                told.Add(main with { Cost = untold.Sum(fault => fault.Cost) });
            }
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

    /// <summary>Nobody is sent from a garment in one of the theme's colours to one that only goes with them.</summary>
    private bool GoesWithTheColours(Piece piece) => contest.Names(piece.Shade)
        || (namedShades.All(named => named.ClashWith(piece.Shade) == 0)
            && !look.Exists(worn => Exclude(worn.Type, piece.Type) && !worn.SuitsAnyColour && contest.Names(worn.Shade)));

    /// <summary>Judges the look with each step, and keeps those that mend the worst fault whose pieces they replace or add.</summary>
    private IEnumerable<Trial> Try(IEnumerable<Piece[]> steps) =>
        from step in steps
        let mended = worst.Find(fault => Array.TrueForAll(step, piece => Concerns(fault, piece.Type)))
        where mended is not null
        where mended.Name != "Color" || step.Except(look).All(piece => contest.Names(piece.Shade)) // Only the theme's own will do.
        let changed = With(step)
        where contest.IsMetBy(changed)
        let faults = Jury.FaultsOf(changed, contest)
        let left = faults.FindAll(fault => fault is { Name: not "Plain", Cost: > 0 }) // An accessory may still be missing.
        where !left.Exists(fault => fault.Name == mended.Name && fault.About.ToHashSet().SetEquals(mended.About))
        select new Trial(step, mended, Jury.Merit(faults, contest), left);

    /// <summary>The pieces to put on, or the worn one to take off, of which each step wins the next star.</summary>
    private IEnumerable<Trial> StepsAmong(List<Piece> fitting, List<Trial> trials)
    {
        var extras = look.Where(worn => Extras.Contains(worn.Type)).Select(worn => (Piece[])[worn]);
        var steps = trials.Concat(Try(extras)).Where(WinsAStar).ToList();
        if (steps.Exists(trial => trial.Step[0].Price is 0 || look.Contains(trial.Step[0])))
        {
            return steps;
        }

        // She need not buy a piece where something that everyone has will do with another of hers, or a few accessories do so together.
        var best = fitting.OrderByDescending(piece => Jury.Merit(With([piece]), contest)).ToList();
        var pairs = from one in fitting
                    where one.Price is 0
                    from other in best.Take(ChangesToPair)
                    where !Exclude(one.Type, other.Type)
                    select (Piece[])[one, other];
        var accessories = best.Where(piece => piece is { Price: 0, IsAccessory: true } && !look.Exists(worn => worn.Type == piece.Type))
            .DistinctBy(piece => piece.Type);
        var several = Enumerable.Range(1, MostAccessories).Select(count => accessories.Take(count).ToArray());
        return steps.Concat(Try(pairs.Concat(several)).Where(WinsAStar));
    }

    /// <summary>What she is told to wear must not be blamed next, nor what she wears with it.</summary>
    private bool WinsAStar(Trial trial) => Jury.StarsFor(trial.Merit) is var then && then > Jury.StarsFor(merit)
        && (then == Jury.MostStars || !trial.Left.Exists(fault => Array.Exists(trial.Step, piece => fault.About.Contains(piece.Type))));

    /// <summary>It need not go with what is to go as well.</summary>
    private bool Helps(Trial trial) => trial.Merit > merit
        && trial.Mended.About.Contains(trial.Step[0].Type)
        && !trial.Left.Exists(fault => Concerns(fault, trial.Step[0].Type)
            && (fault.About is [_] || !worst.Exists(other => Concerns(other, fault.About[^1]))));

    /// <summary>For the dress code, in place of an accessory of another kind that is to blame.</summary>
    private bool ServesFor(Fault fault, Piece piece) => piece.IsAccessory && !fault.About.Contains(piece.Type) && look.Exists(worn =>
        worn.IsAccessory && worn.Type != Socks && Concerns(fault, worn.Type)
        && !contest.IsMetBy(look.FindAll(other => other != worn)) && contest.IsMetBy(With([piece]).FindAll(other => other != worn)));

    private List<Piece> With(Piece[] step) =>
        [.. look.Where(worn => !Array.Exists(step, piece => Exclude(piece.Type, worn.Type))), .. step.Except(look)];

    private sealed record Trial(Piece[] Step, Fault Mended, double Merit, List<Fault> Left);
}
