/*
 * Offers the bucks balance through static calls that go to one shared Wallet, which stores each
 * change and raises the update event.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>The scarce currency, which buys premium clothes and skips waits.</summary>
public static class BucksSystem
{
    public static GameEvent<int> OnBucksUpdated => Wallet.Updated;

    /// <summary>
    /// Balances are stored under this key, so renaming it would orphan them. The initial amount is
    /// read only when Load finds no record.
    /// </summary>
    public static Wallet Wallet { get; } = new(RewardType.Bucks, "numberOfDiamonds", () => MultiplayerSettings.InitialBucks);

    public static void Bucks(Action<int>? callback) => callback?.Invoke(Wallet.Balance);

    public static void BuyBucks(int amount) => Wallet.Add(amount);

    public static void SpendBucks(int amount, Action? onSpent = null) => Wallet.Spend(amount, onSpent);

    public static int GetBucksFromDatabaseReference(IDictionary<string, SaveData> reference) => Wallet.BalanceIn(reference);

    public static void SetBucksForDatabaseReference(IDictionary<string, SaveData> reference, int value) =>
        Wallet.SetBalanceIn(reference, value);
}
