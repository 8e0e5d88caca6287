/*
 * Judges looks for the game's competitions and compares the resulting figures with fixed limits.
 * The constructor joins each competition that the game lists to its contest in the house content,
 * as one hearing, and the measures take their looks, stars and merit from these. Print runs the
 * measures in turn; they add their figures to one shared BenchReport, whose Missed decides the
 * answer. The player is asked both at construction and within Print, so it must run until Print
 * returns.
 */
using Vorlique.Backend;
using Vorlique.Game.Competition;
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>Measures what the game promises of its jury, and prints each figure beside its limit.</summary>
internal sealed class JuryReport(HouseContent content, Player player, bool traces)
{
    private const int Commute = 113;
    private const string Stars = "stars";

    private static readonly int[] BeretGlassesAndHoops = [49000, 46040, 40000];
    private static readonly int[] Suit = [16045, 10000, 19040, 28000];
    private static readonly int[] Joggers = [16161, 10026, 19080, 28063];

    /// <summary>
    /// ToList runs inside the game, so that only finished ids and names come out of it. The content
    /// keys its contests by the same id, as text.
    /// </summary>
    private readonly List<Hearing> hearings =
    [
        .. player.Get(() => CompetitionObjectList.All.Select(each => (each.ServerID, each.Name)).ToList())
            .Select(each => new Hearing(content, content.Contests[$"{each.ServerID}"], each.Name)),
    ];

    private readonly BenchReport report = new();

    /// <summary>Tells whether every figure keeps its limit.</summary>
    public bool Print()
    {
        MissingTastes();
        Agreement("tuning");
        Agreement("tuning-2");
        Agreement("tuning-3");
        Agreement("report", least: 90);
        Agreement("report-2", least: 84);
        InEvery("Fitting outfit without accessories", hearing => hearing.Stars(hearing.Fitting), 3);
        InEvery("Its lead over an unfitting one with three", each => each.Stars(each.Fitting) - each.Stars(each.Unfitting), 0.01);
        InEvery("Fitting outfit with fitting accessories", hearing => hearing.Stars(hearing.Finished), 4);
        InEvery("Best look, median", hearing => Median(hearing.Results(hearing.HouseLooks.MaxBy(hearing.Merit)!)), 5);
        // The empty look is added so that an entry with nothing on is held to the limit too.
        InEvery("Worst result of any look", hearing => hearing.Unfitting.Append([]).SelectMany(hearing.Results).Min(), 1);
        InEvery("Main garments to dress well in", hearing => new Depth(content, hearing).Ways().Count, 4, "designs");
        report.AtMost("Gain from the free beret, glasses and hoops", Gain(content.ClothesOf(BeretGlassesAndHoops)), 0.5, Stars);
        AllRounders();
        var firstTiles = player.Get(FirstTiles.Looks).Average(look => HearingOf(look.ServerId).Stars(content.ClothesOf(look.Ids)));
        report.AtMost("First tile for each requirement", firstTiles, 2.5, Stars);
        Carelessness();
        Steadiness();
        SuitAndJoggers();
        return !report.Missed;
    }

    /// <summary>
    /// Of an even number of values this takes the upper middle one: index 2 of four, which is the
    /// third smallest.
    /// </summary>
    private static double Median(float[] values) => values.Order().ElementAt(values.Length / 2);

    private Hearing HearingOf(int serverId) => hearings.Single(hearing => hearing.Contest.ServerId == serverId);

    private static void Remark(string text) => Console.WriteLine($"    {text}");

    private void MissingTastes()
    {
        // Union drops repeated names, so designs that share a template count once.
        var designs = Slots.Clothing.SelectMany(type => content.Rails[type]).Where(piece => piece.Taste == Piece.NoTaste);
        var competitions = hearings.Where(hearing => hearing.Contest.Taste == Piece.NoTaste);
        var names = designs.Select(piece => piece.Template!).Union(competitions.Select(hearing => hearing.Name)).ToList();
        report.AtMost("Designs and competitions without a taste", names.Count, 0, "");
        names.ForEach(Remark);
    }

    /// <summary>Only the pairs that the jury was never tuned on have a limit, and they are never listed.</summary>
    private void Agreement(string set, double? least = null)
    {
        var clear = Verdict.Read(Path.Combine(AppContext.BaseDirectory, "jury", set)).FindAll(verdict => verdict.IsClear);
        // A lead of zero counts as wrong, because the jury then sees no difference where the judge
        // saw a clear one.
        var wrong = clear.FindAll(verdict => verdict.Lead(content) <= 0);
        var agreed = clear.Count - wrong.Count;
        var (label, percent) = ($"Agreement with the judge, {set} ({agreed} of {clear.Count})", 100.0 * agreed / clear.Count);
        if (least is { } limit)
        {
            report.AtLeast(label, percent, limit, "%");
            return;
        }

        report.Note(label, percent, "%");
        // Without traces the filter lets nothing through, and only the percentage is printed.
        foreach (var verdict in wrong.Where(_ => traces))
        {
            Remark(Invariant($"pair {verdict.Pair.Number}: the judge chose {verdict.Winner}, {verdict.Lead(content):0.00}"));
        }
    }

    /// <summary>What the same accessories add to outfits good and bad, in every competition, wherever the dress code leaves room.</summary>
    private double Gain(List<Piece> accessories) => hearings.Average(hearing =>
    {
        var outfits = Outfits(hearing);
        // Both terms use the same outfits, so the accessories alone make the difference. It is
        // negative where they cost stars.
        return hearing.Stars(outfits.Select(look => With(look, accessories))) - hearing.Stars(outfits);
    });

    /// <summary>
    /// Strips each look of accessories, but keeps one if the look without it would no longer meet
    /// the contest. Where a hat is demanded, the hat stays and the glasses go.
    /// </summary>
    private static List<List<Piece>> Outfits(Hearing hearing) =>
    [
        .. hearing.Fitting.Concat(hearing.Unfitting)
            .Select(look => look.FindAll(piece => !piece.IsAccessory || !hearing.Contest.IsMetBy(look.FindAll(other => other != piece)))),
    ];

    /// <summary>
    /// UnionBy keeps the first piece of a type, so what the look already has wins over an addition:
    /// a look with a hat does not get the beret as a second one.
    /// </summary>
    private static List<Piece> With(List<Piece> look, IEnumerable<Piece> more) => [.. look.UnionBy(more, piece => piece.Type)];

    /// <summary>The three accessories that a player would settle on if she wanted never to think about them again.</summary>
    private void AllRounders()
    {
        // One outfit in twenty is enough to rank by, since every accessory is tried on every
        // sample. Of 45 outfits, those at 0, 20 and 40 are taken.
        var samples = hearings
            .SelectMany(hearing => Outfits(hearing).Where((_, index) => index % 20 == 0).Select(look => (hearing, look)))
            .ToList();
        // Each accessory is scored alone, by its merit summed over the samples. The sorting must
        // come before DistinctBy, which keeps the first piece of a type and so the best one;
        // otherwise the three could share a type.
        List<Piece> three =
        [
            .. Slots.Accessories.SelectMany(type => content.Rails[type])
                .OrderByDescending(piece => samples.Sum(sample => sample.hearing.Merit(With(sample.look, [piece]))))
                .DistinctBy(piece => piece.Type)
                .Take(3),
        ];
        // The gain itself is measured in stars and over all the outfits, not just the samples.
        report.AtMost("Gain from the three best all-round accessories", Gain(three), 0.5, Stars);
        Remark(string.Join(", ", three.Select(piece => piece.Template)));
    }

    /// <summary>Three stars are for a look that fits, as one put on without a thought may do by luck.</summary>
    private void Carelessness()
    {
        var looks = hearings
            .SelectMany(hearing => hearing.Careless.Select(look => (Fits: hearing.IsDressedForIt(look), Stars: hearing.Stars(look))))
            .ToList();
        report.AtMost("Careless outfits with three stars or more", Share(looks), 13, "%");
        // This is a share of the outfits that do not fit, not of all: 4 such among 100 unfitting
        // ones make 4%, however many others there are.
        report.AtMost("Careless outfits that do not fit, with as many", Share(looks.FindAll(look => !look.Fits)), 5, "%");

        // Averaging 100s and 0s gives a percentage: one look of four with three stars makes 25.
        static double Share(List<(bool Fits, double Stars)> looks) => looks.Average(look => look.Stars >= 3 ? 100 : 0);
    }

    private void Steadiness()
    {
        // Pairs the results of a look with the same results in reverse. Results of 4 and 5 give
        // (4, 5) and (5, 4), and neither pair is equal. Reverse is called on Enumerable by name,
        // because on an array the short form can bind to the span method that reverses in place
        // and returns nothing.
        var twice = hearings.SelectMany(hearing => hearing.Fitting.Concat(hearing.Finished).Concat(hearing.Unfitting)
            .SelectMany(look => hearing.Results(look).Zip(Enumerable.Reverse(hearing.Results(look)))));
        var same = twice.Average(both => both.First == both.Second ? 100 : 0);
        report.AtLeast("Second entries with the stars of the first", same, 100, "%");
    }

    /// <summary>For a meeting, a suit beats joggers with or without a beret, glasses and hoops.</summary>
    private void SuitAndJoggers()
    {
        // The order matters: the ranges below take the first two as suits and the last two as
        // joggers.
        int[][] looks = [Suit, [.. Suit, .. BeretGlassesAndHoops], Joggers, [.. Joggers, .. BeretGlassesAndHoops]];
        var stars = Array.ConvertAll(looks, ids => HearingOf(Commute).Stars(content.ClothesOf(ids)));
        // Sets the weaker suit against the stronger joggers. Suits at 4.0 and 3.5 and joggers at
        // 2.0 and 2.4 give a lead of 1.1.
        report.AtLeast("Lead of a suit over joggers at the big meeting", stars[..2].Min() - stars[2..].Max(), 1, Stars);
        Remark(Invariant($"suit {stars[0]:0.0}, with the three {stars[1]:0.0}; joggers {stars[2]:0.0}, with the three {stars[3]:0.0}"));
    }

    /// <summary>Judges the competition where a figure is lowest.</summary>
    private void InEvery(string label, Func<Hearing, double> measure, double least, string unit = Stars)
    {
        // Sorted upwards, so the first figure is the lowest, and a limit that it keeps is kept by
        // the rest.
        var figures = hearings.Select(hearing => (hearing.Name, Value: measure(hearing))).OrderBy(figure => figure.Value).ToList();
        report.AtLeast(label, figures[0].Value, least, unit);
        Remark(Invariant($"at {figures[0].Name}; {figures.Average(each => each.Value):0.00} on average"));
        foreach (var (name, value) in figures.Where(figure => traces || figure.Value < least))
        {
            Remark(Invariant($"{name,-32}{value,6:0.00}"));
        }
    }
}
