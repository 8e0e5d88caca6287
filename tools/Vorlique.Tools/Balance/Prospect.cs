using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>A competition that is open to her. <paramref name="TimeLeft"/> is that of her entry, if she has one.</summary>
internal sealed record Prospect(string Name, string City, TimeSpan Flight, TimeSpan? TimeLeft)
{
    private static readonly TimeSpan TimeToEnter = TimeSpan.FromMinutes(1);

    public bool IsNew { get; private init; }

    /// <summary>Whether a star or a piece of clothing is still to be won.</summary>
    public bool HasMoreToWin { get; private init; }

    public bool HasOffer { get; private init; }

    public bool HasFee { get; private init; }

    /// <summary>Whether she has the fee, and owns or can buy what the dress code asks for.</summary>
    public bool IsAffordable { get; private init; }

    public bool CanSkip { get; private init; }

    /// <summary>What entering it over and over pays, if every look wins all stars.</summary>
    public double CoinsAMinute { get; private init; }

    public bool HasEnded => TimeLeft == TimeSpan.Zero;

    public bool IsTempting => TimeLeft is null && (IsNew || HasOffer);

    /// <summary>Inside the game only.</summary>
    public static Prospect Of(CompetitionObject competition, CityObject city, CityObject? here, List<ClothingObject> stock)
    {
        var entry = competition.LocalEntry;
        var flight = TimeSpan.FromMilliseconds(here is null ? 0 : TravelTimeAndPriceSettings.GetTravelTime(here.DistanceTo(city)));
        var timeLeft = entry is null ? (TimeSpan?)null : TimeSpan.FromMilliseconds(competition.TimeLeft(entry));
        var cost = Outfitter.Cheapest(competition, stock)?.Sum(Outfitter.Cost);
        var hasFee = competition.CherryFeeOf(null) <= CherriesSystem.Wallet.Balance;
        return new Prospect(competition.Name, city.Name, flight, timeLeft)
        {
            IsNew = competition.TimesEntered == 0,
            HasMoreToWin = CompetitionStars.CeilToFulls(competition.StarsHighScore, 5) < 5 || competition.GetViableItemRewardCount() > 0,
            HasOffer = competition.TemporaryReward is not null,
            HasFee = hasFee,
            IsAffordable = hasFee && cost <= CoinsSystem.Wallet.Balance,
            CanSkip = entry is not null && competition.CanSkip(entry),
            CoinsAMinute = competition.Rewards.Where(reward => reward.Type == RewardType.Coins).Sum(reward => reward.Amount)
                / TimeSpan.FromMilliseconds(competition.DurationWithBuff).Add(TimeToEnter).TotalMinutes,
        };
    }
}
