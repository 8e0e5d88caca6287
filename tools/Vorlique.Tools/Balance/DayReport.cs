using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>What a player did in one day's sitting, and where it left her.</summary>
internal sealed record DayReport(int Number)
{
    public const string Heading =
        "Day  City                Level  Stars  Income  Coins  Bucks  Cherries  Entries  New items  Offers  Votes  Affordable  Idle"
        + "   Wishes  Score  Likes  Place  Club";

    public Standing Standing { get; set; }

    /// <summary>The coins that she got, whatever she then did with them.</summary>
    public int Income { get; set; }

    public bool ReachedLastCity { get; set; }

    public int Entries { get; set; }

    public int NewItems { get; set; }

    /// <summary>The special offers that were up when she sat down.</summary>
    public int Offers { get; set; }

    public int Votes { get; set; }

    /// <summary>The fewest competitions, at any of her decisions, whose fee and dress code she could pay for.</summary>
    public int FewestAffordable { get; set; } = int.MaxValue;

    /// <summary>The time in which she found nothing that she cared to do.</summary>
    public TimeSpan Idle { get; set; }

    /// <summary>How many things she has wanted for a look and cannot pay for as she leaves.</summary>
    public (int ForCoins, int ForBucks) Wishes { get; set; }

    /// <summary>The stars of each result that she collected.</summary>
    public List<float> Results { get; } = [];

    /// <summary>Her row on the daily leaderboard as she leaves.</summary>
    public (long Likes, int Place) Board { get; set; }

    public override string ToString() =>
        Invariant($"{Number,3}  {Standing.City,-18}  {Standing.Level,5}  {Standing.Stars,5}  {Income,6}")
        + Invariant($"  {Standing.Coins,5}  {Standing.Bucks,5}  {Standing.Cherries,8}  {Entries,7}  {NewItems,9}  {Offers,6}  {Votes,5}  {FewestAffordable,10}")
        + Invariant($"  {Idle.TotalMinutes,3:0}m  {Wishes.ForCoins,2} + {Wishes.ForBucks,-2}  {Results.DefaultIfEmpty().Average(),5:0.0}")
        + Invariant($"  {Board.Likes,5}  {Board.Place,5}  {Standing.Club}");
}
