using Vorlique.Backend;
using Vorlique.Game.Competition;
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>Measures what the game promises of its jury, and prints each figure beside its limit.</summary>
internal sealed class JuryReport(HouseContent content, Player player, bool traces)
{
    private const int Commute = 113;

    private static readonly int[] BeretGlassesAndHoops = [49000, 46040, 40000];
    private static readonly int[] Suit = [16045, 10000, 19040, 28000];
    private static readonly int[] Joggers = [16161, 10026, 19080, 28063];

    private readonly List<Hearing> hearings =
    [
        .. player.Get(() => CompetitionObjectList.All.Select(each => (each.ServerID, each.Name)).ToList())
            .Select(each => new Hearing(content, content.Contests[$"{each.ServerID}"], each.Name)),
    ];

    private int misses;

    /// <summary>Gives the number of figures that miss their limit.</summary>
    public int Print()
    {
        var untasted = Slots.Clothing.SelectMany(type => content.Rails[type]).Where(piece => piece.Taste == Piece.NoTaste)
            .Select(piece => piece.Template)
            .Concat(hearings.Where(hearing => hearing.Contest.Taste == Piece.NoTaste).Select(hearing => hearing.Name))
            .Distinct()
            .ToList();
        AtMost("Designs and competitions without a taste", untasted.Count, 0, string.Join(", ", untasted));
        Agreement("tuning", least: 0);
        Agreement("report", least: 90);
        InEvery("Stars of a fitting outfit without accessories", hearing => hearing.Stars(hearing.Fitting), 3);
        InEvery("Its lead over an unfitting one with three", hearing => hearing.Stars(hearing.Fitting) - hearing.Stars(hearing.Unfitting), 0.01);
        InEvery("Stars of a fitting outfit with fitting accessories", hearing => hearing.Stars(hearing.Finished), 4);
        InEvery("Median stars of the best look", hearing => Median(hearing.Results(hearing.HouseLooks.MaxBy(hearing.Merit)!)), 5);
        InEvery("Fewest stars of any entry", hearing => hearing.Unfitting.Append([]).SelectMany(hearing.Results).Min(), 1);
        InEvery("Main garments to dress well in", hearing => new Depth(content, hearing).Ways().Count, 4);
        AtMost("Stars that the free beret, glasses and hoops add", Gain(content.ClothesOf(BeretGlassesAndHoops)), 0.5);
        AllRounders();
        var firstTiles = player.Get(FirstTiles.Looks).Average(look => HearingOf(look.ServerId).Stars(content.ClothesOf(look.Ids)));
        AtMost("Stars of the first tile for each requirement", firstTiles, 2.5);
        Steadiness();
        SuitAndJoggers();
        return misses;
    }

    private static double Median(float[] values) => values.Order().ElementAt(values.Length / 2);

    private Hearing HearingOf(int serverId) => hearings.Single(hearing => hearing.Contest.ServerId == serverId);

    private void Agreement(string half, double least)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "jury", half);
        if (!Directory.Exists(folder)) return; // TEMP
        var clear = Verdict.Read(folder).FindAll(verdict => verdict.IsClear);
        var wrong = clear.FindAll(verdict => verdict.Lead(content) <= 0);
        var agreed = clear.Count - wrong.Count;
        AtLeast($"Percent of clear verdicts agreed with, {half} half", 100.0 * agreed / clear.Count, least, $"{agreed} of {clear.Count}");
        foreach (var verdict in wrong.Where(_ => traces && half == "tuning"))
        {
            Console.WriteLine(Invariant($"    pair {verdict.Pair.Number}: the judge chose {verdict.Winner}, {verdict.Lead(content):0.00}"));
        }
    }

    /// <summary>What the same accessories add to outfits good and bad, in every competition, wherever the dress code leaves room.</summary>
    private double Gain(List<Piece> accessories) => hearings.Average(hearing =>
    {
        var outfits = Outfits(hearing);
        return hearing.Stars(outfits.Select(look => With(look, accessories))) - hearing.Stars(outfits);
    });

    private static List<List<Piece>> Outfits(Hearing hearing) =>
    [
        .. hearing.Fitting.Concat(hearing.Unfitting)
            .Select(look => look.FindAll(piece => !piece.IsAccessory || !hearing.Contest.IsMetBy(look.FindAll(other => other != piece)))),
    ];

    private static List<Piece> With(List<Piece> look, IEnumerable<Piece> more) => [.. look.UnionBy(more, piece => piece.Type)];

    /// <summary>The three accessories that a player would settle on if she wanted never to think about them again.</summary>
    private void AllRounders()
    {
        var samples = hearings.SelectMany(hearing => Outfits(hearing).Where((_, index) => index % 20 == 0).Select(look => (hearing, look))).ToList();
        List<Piece> three =
        [
            .. Slots.Accessories.SelectMany(type => content.Rails[type])
                .OrderByDescending(piece => samples.Sum(sample => sample.hearing.Merit(With(sample.look, [piece]))))
                .DistinctBy(piece => piece.Type)
                .Take(3),
        ];
        AtMost("Stars that the best three all-rounders add", Gain(three), 0.5, string.Join(", ", three.Select(piece => piece.Template)));
    }

    private void Steadiness()
    {
        var twice = hearings.SelectMany(hearing => hearing.Fitting.Concat(hearing.Finished).Concat(hearing.Unfitting)
            .SelectMany(look => hearing.Results(look).Zip(Enumerable.Reverse(hearing.Results(look)))));
        AtLeast("Percent of second entries within one star", twice.Average(both => Math.Abs(both.First - both.Second) <= 1 ? 100 : 0), 95);
    }

    /// <summary>For a meeting, a suit beats joggers with or without a beret, glasses and hoops.</summary>
    private void SuitAndJoggers()
    {
        int[][] looks = [Suit, [.. Suit, .. BeretGlassesAndHoops], Joggers, [.. Joggers, .. BeretGlassesAndHoops]];
        var stars = Array.ConvertAll(looks, ids => HearingOf(Commute).Stars(content.ClothesOf(ids)));
        var each = Invariant($"suit {stars[0]:0.0}, in a beret {stars[1]:0.0}; joggers {stars[2]:0.0}, in a beret {stars[3]:0.0}");
        AtLeast("Lead of a suit over joggers at the big meeting", stars[..2].Min() - stars[2..].Max(), 1, each);
    }

    private void InEvery(string label, Func<Hearing, double> measure, double least)
    {
        var figures = hearings.Select(hearing => (hearing.Name, Value: measure(hearing))).OrderBy(figure => figure.Value).ToList();
        AtLeast(label, figures[0].Value, least, Invariant($"at {figures[0].Name}; {figures.Average(each => each.Value):0.00} on average"));
        foreach (var (name, value) in figures.Where(figure => traces || figure.Value < least))
        {
            Console.WriteLine(Invariant($"    {name,-52}{value,6:0.00}"));
        }
    }

    private void AtLeast(string label, double value, double least, string remark = "") =>
        Line(label, value, Invariant($"at least {least}"), value >= least, remark);

    private void AtMost(string label, double value, double most, string remark = "") =>
        Line(label, value, Invariant($"at most {most}"), value <= most, remark);

    private void Line(string label, double value, string limit, bool holds, string remark)
    {
        misses += holds ? 0 : 1;
        Console.WriteLine(Invariant($"{label,-56}{value,6:0.00}  {limit,-14}{(holds ? "ok  " : "MISS")}  {remark}").TrimEnd());
    }
}
