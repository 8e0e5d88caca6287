using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Clubs;

/// <summary>
/// The price of a club that an older save still owes, as it was then paid once the club was hers. The save names those that she had tried to
/// found by then.
/// </summary>
internal static class FormerFee
{
    private static readonly SavedRecord<StringSaveData> OwedFor = new("ClubToPayFor");

    /// <param name="club">Her club; null when she has none.</param>
    public static void Settle(Guild? club)
    {
        if (OwedFor.Data.value == "")
        {
            return;
        }

        if (club is { IsModeratedByPlayer: true } && OwedFor.Data.value.Split(',').Contains(club.name))
        {
            BucksSystem.SpendBucks(Math.Min(ClubTable.Instance.CreateGuildCost, BucksSystem.Wallet.Balance));
        }

        OwedFor.Change(clubs => clubs.value = "");
    }
}
