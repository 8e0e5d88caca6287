/*
 * Offers the cherries balance through static calls that go to one shared Wallet, which stores each
 * change and raises the update event.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>The currency earned by voting.</summary>
public static class CherriesSystem
{
    public static GameEvent<int> OnCherriesUpdated => Wallet.Updated;

    public static Wallet Wallet { get; } = new(RewardType.Cherries, "numberOfCherries", () => MultiplayerSettings.InitialCherries);

    /// <summary>
    /// The callback runs before this returns, with the balance of that moment; a null callback is
    /// ignored.
    /// </summary>
    public static void Cherries(Action<int>? callback) => callback?.Invoke(Wallet.Balance);

    public static void BuyCherries(int amount) => Wallet.Add(amount);

    /// <summary>
    /// With too low a balance nothing is taken and onSpent does not run.
    /// </summary>
    public static void SpendCherries(int amount, Action? onSpent = null) => Wallet.Spend(amount, onSpent);

    public static int GetCherriesFromDatabaseReference(IDictionary<string, SaveData> reference) => Wallet.BalanceIn(reference);

    public static void SetCherriesForDatabaseReference(IDictionary<string, SaveData> reference, int value) =>
        Wallet.SetBalanceIn(reference, value);
}
