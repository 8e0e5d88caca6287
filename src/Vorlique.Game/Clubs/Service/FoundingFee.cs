using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Clubs;

/// <summary>
/// The price of founding a club. It is owed on disk before the backend hears the name and paid when the club is hers, so neither a crash
/// nor a lost answer makes a club free.
/// </summary>
internal static class FoundingFee
{
    /// <summary>No name can hold it.</summary>
    private const char Separator = ',';

    /// <summary>The names tried since she last had a club. She may try another while the answer to the founding one is lost.</summary>
    private static readonly SavedRecord<StringSaveData> OwedFor = new("ClubToPayFor");

    public static int Amount => ClubTable.Instance.CreateGuildCost;

    public static void Owe(string clubName)
    {
        OwedFor.Change(clubs => clubs.value += clubName + Separator);
        FileDatabase.SaveFiles();
    }

    /// <summary>The name was taken: she now asks to join that club, and owes nothing even if it is left to her.</summary>
    public static void Waive(string clubName) => OwedFor.Change(clubs =>
        clubs.value = string.Concat(clubs.value.Split(Separator).Where(name => name != "" && name != clubName).Select(name => name + Separator)));

    /// <summary>A club that took her in is free, and shows that hers was refused.</summary>
    public static void Settle(Guild guild)
    {
        if (OwedFor.Data.value == "")
        {
            return;
        }

        if (OwedFor.Data.value.Split(Separator).Contains(guild.name) && guild.IsModeratedByPlayer)
        {
            // By the time a lost answer is found, she may have spent some of it.
            BucksSystem.SpendBucks(Math.Min(Amount, BucksSystem.Wallet.Balance));
        }

        OwedFor.Change(clubs => clubs.value = "");
        FileDatabase.ForceSave();
    }
}
