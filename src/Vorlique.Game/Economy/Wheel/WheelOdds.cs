using System.Globalization;

namespace Vorlique.Game.Economy;

/// <summary>The chances of the next spin, in percent. Recent luck lowers them; the legendary prize comes on a schedule.</summary>
public readonly record struct WheelOdds(float Legendary, float Epic, float Rare)
{
    private const int LegendaryWindow = 40;

    /// <param name="history">The weights of all earlier spins, joined by commas.</param>
    /// <param name="legendariesWon">How many of them were legendary.</param>
    public static WheelOdds After(string history, int legendariesWon)
    {
        var weights = Array.ConvertAll(history.Split(','), ParseWeight);
        var windowIsOpen = weights.Length / LegendaryWindow == legendariesWon * (legendariesWon + 1) / 2;
        float legendary = windowIsOpen ? weights.Length % LegendaryWindow * 10 : 0;
        var epic = ChanceAfterLuck(weights, spins: 15, rootOfBestChance: 3.35f);
        var rare = ChanceAfterLuck(weights, spins: 8, rootOfBestChance: 7.5f);
        return new WheelOdds(legendary, epic, Math.Clamp(100 - legendary - epic, 0, rare));
    }

    /// <summary>What a spin of that tier adds to the history.</summary>
    public static string WeightOf(PrizeTier tier) => tier switch
    {
        PrizeTier.Legendary => "20",
        PrizeTier.Epic => "4",
        PrizeTier.Rare => "0.8",
        _ => "0.2",
    };

    /// <summary>The tier that a roll from 0 to 100 wins.</summary>
    public PrizeTier TierOf(float roll) => roll switch
    {
        _ when roll < Legendary => PrizeTier.Legendary,
        _ when roll < Legendary + Epic => PrizeTier.Epic,
        _ when roll < Legendary + Epic + Rare => PrizeTier.Rare,
        _ => PrizeTier.Common,
    };

    private static float ParseWeight(string entry) => float.TryParse(entry, CultureInfo.InvariantCulture, out var weight) ? weight : 0;

    private static float ChanceAfterLuck(float[] weights, int spins, float rootOfBestChance)
    {
        var averageWeight = weights.TakeLast(spins).Aggregate((sum, weight) => sum + weight) / spins;
        var root = Maths.Lerp(0, rootOfBestChance, (5 - averageWeight) / 4.8f);
        return root * root;
    }
}
