using Vorlique.Backend;
using Vorlique.Game.Competition;
using static Vorlique.Backend.Slots;

namespace Vorlique.Tools;

/// <summary>One competition with its house rivals, and the kinds of look that the jury is tried on there.</summary>
internal sealed class Hearing
{
    /// <summary>So many that chance moves no figure by more than a few hundredths of a star.</summary>
    private const int Rivals = 200, Looks = 300;

    private readonly HouseContent content;
    private readonly Random random;
    private readonly Jury jury;
    private readonly Passerby passerby;
    private readonly double[] rivalMerits;
    private readonly HashSet<Piece> madeForIt;

    public Hearing(HouseContent content, Contest contest, string name)
    {
        (this.content, Contest, Name, random) = (content, contest, name, new Random(contest.ServerId));
        (jury, passerby) = (new Jury(random), new Passerby(content, random));
        var stylist = new Backend.Stylist(content, random);
        madeForIt = [.. content.Rails.SelectMany(rail => rail).Where(IsMadeForIt)];

        // Who she is decides only her skin and hair, which are not judged.
        HouseLooks = Many(Rivals, () => content.ClothesOf(stylist.Compose(content.Players[0], contest)));
        rivalMerits = [.. HouseLooks.Select(Merit)];
        Careless = Many(Looks, () => passerby.DressFor(contest, [], (_, _) => 0));
        Fitting = Many(Looks, () => passerby.DressFor(contest, [], Fits));
        Finished = Many(Looks, () => passerby.DressFor(contest, ThreeAccessories(Fits), Fits));
        Unfitting = Many(Looks, () =>
            passerby.DressFor(contest, ThreeAccessories((_, _) => 0), (piece, look) => piece.IsAccessory ? 0 : -Fits(piece, [])));
    }

    public Contest Contest { get; }

    public string Name { get; }

    public List<List<Piece>> HouseLooks { get; }

    /// <summary>Any outfits with shoes that meet the dress code, as someone puts on who looks at nothing else.</summary>
    public List<List<Piece>> Careless { get; }

    /// <summary>Fitting outfits with shoes, and no accessory that the dress code does not ask for.</summary>
    public List<List<Piece>> Fitting { get; }

    /// <summary>Fitting outfits with three fitting accessories.</summary>
    public List<List<Piece>> Finished { get; }

    /// <summary>Outfits as wrong as the dress code allows, with any three accessories.</summary>
    public List<List<Piece>> Unfitting { get; }

    public double Merit(List<Piece> look) => Jury.Merit(look, Contest);

    /// <summary>The stars of an entry against each of the rivals.</summary>
    public float[] Results(List<Piece> look)
    {
        var merit = Merit(look);
        return Array.ConvertAll(rivalMerits, rival =>
            CompetitionStars.CalculatePlayerStarScoreCeiled(jury.LikesForEntrant(merit, rival, isAgainstChance: true), Jury.Size));
    }

    public double Stars(params IEnumerable<List<Piece>> looks) => looks.SelectMany(Results).Average();

    /// <summary>It is made for this occasion and weather, and shares a style or a costume with the competition.</summary>
    public bool IsMadeFor(Piece piece) => madeForIt.Contains(piece);

    /// <summary>Each garment is made for it; shoes and accessories may be any.</summary>
    public bool IsDressedForIt(List<Piece> look) => look.TrueForAll(piece => piece.IsAccessory || piece.Type == Shoes || IsMadeFor(piece));

    private static List<List<Piece>> Many(int count, Func<List<Piece>> dress) => [.. Enumerable.Range(0, count).Select(_ => dress())];

    private bool IsMadeForIt(Piece piece)
    {
        var (made, wanted) = (piece.Taste, Contest.Taste);
        return made.Suits(wanted) && (made.Costume is not null || made.Styles.Intersect(wanted.Styles).Any());
    }

    /// <summary>A rule of thumb without the jury's weights. Each virtue of a piece counts for more than all after it.</summary>
    private double Fits(Piece piece, List<Piece> look)
    {
        var isSecondColour = !piece.Shade.IsNeutral && look.Exists(worn => !worn.Shade.IsNeutral && worn.Shade.Tag != piece.Shade.Tag);
        var isSecondPrint = piece.IsPrinted && look.Exists(worn => worn.IsPrinted);
        var isSquarely = Covers(piece.Taste.Formality, Contest.Taste.Formality) && Covers(piece.Taste.Weather, Contest.Taste.Weather);
        bool[] virtues = [IsMadeFor(piece), !isSecondColour && !isSecondPrint, isSquarely, Contest.Theme.Contains(piece.Shade.Tag)];
        return virtues.Aggregate(0, (rank, has) => 2 * rank + (has ? 1 : 0));

        static bool Covers(int[] range, int[] wanted) => range[0] <= wanted.Average() && wanted.Average() <= range[1];
    }

    private string[] ThreeAccessories(Func<Piece, List<Piece>, double> liking) =>
    [
        .. Accessories.Except([Socks])
            .OrderByDescending(type => content.Rails[type].Max(piece => liking(piece, [])) + random.NextDouble())
            .Take(3),
    ];
}
