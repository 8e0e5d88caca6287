using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>
/// Rewards that are won but not yet handed over. The save holds them from the moment they are won, and they are paid exactly once: when
/// she collects them, or else with the next scene or the next start.
/// </summary>
public sealed class Payout
{
    private const char Separator = ';';

    private static readonly SavedRecord<StringSaveData> Owed = new("RewardsOwed");

    /// <summary>Whatever they cost must have been taken already, as this writes the save.</summary>
    public Payout(IReadOnlyList<IRewardable> rewards) : this(Write(rewards))
    {
        Store([.. Entries, .. rewards.Select(EntryOf)]);
        FileDatabase.SaveFiles();
    }

    private Payout(string owed) => Rewards = Read(owed);

    /// <summary>All that she has left uncollected, if anything.</summary>
    public static Payout? LeftOver => new Payout(Owed.Data.value) is { Rewards.Count: > 0 } payout ? payout : null;

    public IReadOnlyList<IRewardable> Rewards { get; }

    private static List<string> Entries => [.. Owed.Data.value.Split(Separator, StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>Names rewards as a save does.</summary>
    public static string Write(IEnumerable<IRewardable> rewards) => string.Join(Separator, rewards.Select(EntryOf));

    public static List<IRewardable> Read(string rewards) =>
        [.. rewards.Split(Separator, StringSplitOptions.RemoveEmptyEntries).Select(ReadEntry).OfType<IRewardable>()];

    public void Pay()
    {
        var entries = Entries;
        var unpaid = Rewards.Where(reward => entries.Remove(EntryOf(reward))).ToList();
        Store(entries);
        unpaid.ForEach(reward => reward.Reward());
    }

    private static void Store(IEnumerable<string> entries) => Owed.Change(owed => owed.value = string.Join(Separator, entries));

    private static string EntryOf(IRewardable reward) =>
        reward is CurrencyReward money ? Invariant($"{money.Type} {money.Amount}") : Invariant($"{((IIdentifiable)reward).Id}");

    private static IRewardable? ReadEntry(string entry) => entry.Split(' ') is [var type, var amount]
        ? new CurrencyReward(Enum.Parse<RewardType>(type), int.Parse(amount, CultureInfo.InvariantCulture))
        : Catalogue.FindClothing(IdIn(entry)) ?? (IRewardable?)Catalogue.FindPack(IdIn(entry));

    private static int IdIn(string entry) => int.Parse(entry, CultureInfo.InvariantCulture);
}
