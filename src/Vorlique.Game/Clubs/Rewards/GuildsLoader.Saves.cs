/*
 * Keeps two saved records, one of clubs joined and one of prizes paid or waiting, with a load and
 * a save for each. SeasonPrize changes the loaded claims in place and hands the same object back
 * to be saved.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

public static partial class GuildsLoader
{
    private static readonly SavedRecord<StringSaveData> Joined = new("JoinedGuildProgress");
    private static readonly SavedRecord<GuildRewardSaveData> Claims = new("PlayerRewardSaveData");

    /// <summary>See <see cref="Joining"/>.</summary>
    public static StringSaveData LoadPlayerJoinedData() => Joined.Data;

    public static void SavePlayerJoinedData(StringSaveData data) => Joined.Replace(data);

    public static GuildRewardSaveData LoadPlayerRewardsData() => Claims.Data;

    public static void SavePlayerRewardsData(GuildRewardSaveData data) => Claims.Replace(data);
}
