using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>What a tile says about how its item is obtained: rich texts above and below the picture, and their icon.</summary>
public readonly record struct LockBadge(string? Bottom = null, string? Top = null, Picture? Icon = null, bool IsAd = false)
{
    private const string Luxury = "LUXURY";

    /// <summary>A price is a tag over the picture's corner. Below a heading of its own the text takes a line.</summary>
    public bool HasTag => Top is null or Luxury;

    /// <summary>The number in a price tag, rose while it is on sale.</summary>
    public static string PriceOf(IBuyable item) =>
        Markup.Colored(
            item.PriceNow() is > 0 and var price ? Invariant($"{price}") : "Free",
            item.PriceNow() < item.Price.Amount ? Theme.DeepRose : Theme.Ink);

    public static LockBadge Of(ClothingObject item)
    {
        var (contentLock, _, isPremium) = item.Price;
        var badge = contentLock switch
        {
            ContentLockType.Coins or ContentLockType.Bucks =>
                new LockBadge($"<sprite=0> {PriceOf(item)}", item.HasFilter(Filter.ExclusiveLuxury) ? Luxury : null),
            ContentLockType.Ads => new LockBadge(IsAd: true),
            ContentLockType.Competitions when item.AwardedBy() is { } competition =>
                new LockBadge(Markup.Escape(competition.Name), $"<sprite=0, color={Colors.PinkMain}>COMPETITION"),
            ContentLockType.ClothingPackReward when item.PackedIn() is { } pack =>
                new LockBadge(Markup.Escape(pack.DisplayName), $"<sprite=0, color={Colors.ClothingPackIcon}>PACK"),
            // The shelf holds the rewards of no level that is still to come.
            ContentLockType.LevelingReward => new LockBadge($"<sprite=0, color={(isPremium ? Colors.Premium : Colors.PinkMain)}>Claim"),
            ContentLockType.DailyCompetitionReward => new LockBadge("Daily Reward"),
            _ => default,
        };
        return badge with { Icon = ContentLockTypeAndSpriteList.SpriteOf(contentLock) };
    }
}
