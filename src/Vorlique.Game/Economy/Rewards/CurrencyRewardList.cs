/*
 * Wraps currency rewards, either as a reference list or one alone.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class CurrencyRewardList(IEnumerable<CurrencyReward> rewards) : ReferenceList<CurrencyReward>(rewards);

public sealed record SingleCurrencyReward(CurrencyReward Reward);
