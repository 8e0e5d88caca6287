using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The player's balance in one currency. It reads 0 until the save has loaded.</summary>
public sealed class Wallet(RewardType currency, string saveID, Func<int> initialAmount)
{
    private readonly SavedRecord<IntSaveData> record = new(saveID);

    /// <summary>Raised with the balance after every load, addition and spend.</summary>
    public GameEvent<int> Updated { get; } = new(survivesReset: true);

    public static IEnumerable<Wallet> All => [CoinsSystem.Wallet, BucksSystem.Wallet, CherriesSystem.Wallet, TokensSystem.Wallet];

    public RewardType Currency => currency;

    public int Balance => record.Data.value;

    public static Wallet? Of(RewardType type) => All.FirstOrDefault(wallet => wallet.Currency == type);

    /// <inheritdoc cref="Of(RewardType)"/>
    public static Wallet? Of(ContentLockType type) => All.FirstOrDefault(wallet => wallet.Currency.IsTheSame(type));

    public void Add(int amount) => Store(Balance + amount);

    /// <summary>Spends the amount and runs <paramref name="onSpent"/>, or does neither if the balance does not cover it.</summary>
    public void Spend(int amount, Action? onSpent = null)
    {
        if (TrySpend(amount))
        {
            onSpent?.Invoke();
        }
    }

    public bool TrySpend(int amount)
    {
        var covered = Balance >= amount;
        Store(Math.Max(0, covered ? Balance - amount : Balance));
        return covered;
    }

    /// <summary>Like <see cref="TrySpend"/>, and leads a player who has not enough to more.</summary>
    public bool TryPay(int amount)
    {
        var paid = TrySpend(amount);
        if (!paid)
        {
            NotEnoughCurrencyPopup.Open(currency, amount - Balance);
        }

        return paid;
    }

    public int BalanceIn(IDictionary<string, SaveData> save) => RecordIn(save)?.value ?? 0;

    public void SetBalanceIn(IDictionary<string, SaveData> save, int value) => RecordIn(save)?.value = value;

    internal void Load()
    {
        if (!record.Exists)
        {
            record.Replace(new IntSaveData { value = initialAmount() });
        }

        Updated.Raise(Balance);
    }

    private IntSaveData? RecordIn(IDictionary<string, SaveData> save) =>
        save.TryGetValue(saveID, out var entry) ? entry as IntSaveData : null;

    private void Store(int balance)
    {
        record.Change(data => data.value = balance);
        Updated.Raise(balance);
    }
}
