using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>One possible content of a loot box. What is granted is the reward drawn from it.</summary>
public sealed class ChancedReward : CurrencyReward
{
    public FloatMinMax MinMaxRewardMultiplier { get; init; } = new(1, 1);

    public CurrencyReward GetReward() =>
        new(Type, Maths.RoundToInt(Dice.Range(MinMaxRewardMultiplier.Min, MinMaxRewardMultiplier.Max) * Amount));
}
