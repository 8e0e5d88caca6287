using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>How the four currencies look and read.</summary>
public static class Currencies
{
    /// <summary>The small picture of one unit; null for a kind that is no currency.</summary>
    public static Picture? Icon(this RewardType currency) => currency switch
    {
        RewardType.Coins => Icons.Coin,
        RewardType.Bucks => Icons.Buck,
        RewardType.Cherries => Icons.Cherry,
        RewardType.Tokens => Icons.Token,
        _ => null,
    };

    public static Color AmountColor(this RewardType currency) => currency switch
    {
        RewardType.Coins => Colors.Coins,
        RewardType.Bucks => Colors.Bucks,
        RewardType.Cherries => Colors.Cherries,
        RewardType.Tokens => Colors.Tokens,
        _ => Theme.Ink,
    };

    /// <summary>A pale fill to show a currency or another reward on.</summary>
    public static Color Paper(this RewardType type) => type switch
    {
        RewardType.Coins => Theme.PaleGold,
        RewardType.Bucks => Theme.PaleMint,
        RewardType.Cherries => Theme.Blush,
        _ => Theme.PaleLilac,
    };

    public static RewardType Currency(this ContentLockType type) => Wallet.Of(type)?.Currency ?? RewardType.None;

    /// <summary>The currency's name inside a sentence, such as "cherries".</summary>
    public static string Plural(this RewardType currency) => currency.ToString().ToLowerInvariant();

    /// <summary>An amount with its unit, such as "1 Cherry" or "5 Cherries".</summary>
    public static string Counted(this RewardType currency, int amount) => (currency, amount) switch
    {
        (_, >= 2) => Invariant($"{amount} {currency}"),
        (RewardType.Cherries, _) => Invariant($"{amount} Cherry"),
        _ => Invariant($"{amount} {currency.ToString()[..^1]}"),
    };

    /// <summary>A balance as the counters show it: digits below 100,000, then thousands, then millions.</summary>
    public static string Shorten(int balance)
    {
        if (balance < 100_000)
        {
            return Invariant($"{balance}");
        }

        var thousands = Maths.RoundToInt(balance / 1000f);
        return thousands < 1000 ? Invariant($"{thousands}K") : Invariant($"{Maths.RoundToInt(thousands / 1000f)}M");
    }
}
