/*
 * Offers the tokens balance through static calls that go to one shared Wallet, which stores each
 * change and raises the update event.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>The currency that spins the prize wheel.</summary>
public static class TokensSystem
{
    public static GameEvent<int> OnTokensUpdated => Wallet.Updated;

    /// <summary>
    /// The stored key says tickets, not tokens; it has to stay as it is for existing balances to be
    /// found.
    /// </summary>
    public static Wallet Wallet { get; } = new(RewardType.Tokens, "numberOfTickets", () => MultiplayerSettings.InitialTokens);

    public static void Tokens(Action<int>? callback) => callback?.Invoke(Wallet.Balance);

    public static void BuyTokens(int amount) => Wallet.Add(amount);

    public static void SpendTokens(int amount, Action? onSpent = null) => Wallet.Spend(amount, onSpent);

    public static int GetTokensFromDatabaseReference(IDictionary<string, SaveData> reference) => Wallet.BalanceIn(reference);

    public static void SetTokensForDatabaseReference(IDictionary<string, SaveData> reference, int value) =>
        Wallet.SetBalanceIn(reference, value);
}
