using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

public static partial class GuildsLoader
{
    private static readonly SavedRecord<StringSaveData> Joined = new("JoinedGuildProgress");
    private static readonly SavedRecord<GuildRewardSaveData> Claims = new("PlayerRewardSaveData");

    /// <summary>The season in which she first joined a club and the tiers that it had passed by then, such as "3-1".</summary>
    public static StringSaveData LoadPlayerJoinedData() => Joined.Data;

    public static void SavePlayerJoinedData(StringSaveData data) => Joined.Replace(data);

    public static GuildRewardSaveData LoadPlayerRewardsData() => Claims.Data;

    public static void SavePlayerRewardsData(GuildRewardSaveData data) => Claims.Replace(data);
}
