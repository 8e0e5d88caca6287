/*
 * Offers the coins balance through static calls that go to one shared Wallet, which stores each
 * change and raises the update event.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>The everyday currency, earned in competitions and by voting.</summary>
public static class CoinsSystem
{
    public static GameEvent<int> OnCoinsUpdated => Wallet.Updated;

    public static Wallet Wallet { get; } = new(RewardType.Coins, "numberOfCoins", () => MultiplayerSettings.InitialCoins);

    public static void Coins(Action<int>? callback) => callback?.Invoke(Wallet.Balance);

    public static void BuyCoins(int amount) => Wallet.Add(amount);

    public static void SpendCoins(int amount, Action? onSpent = null) => Wallet.Spend(amount, onSpent);

    /// <summary>
    /// Reads the given save, not the live balance, and gives 0 if it has no coins entry.
    /// </summary>
    public static int GetCoinsFromDatabaseReference(IDictionary<string, SaveData> reference) => Wallet.BalanceIn(reference);

    /// <summary>
    /// Changes only an entry that the save already has, and raises no update event.
    /// </summary>
    public static void SetCoinsForDatabaseReference(IDictionary<string, SaveData> reference, int value) =>
        Wallet.SetBalanceIn(reference, value);
}
