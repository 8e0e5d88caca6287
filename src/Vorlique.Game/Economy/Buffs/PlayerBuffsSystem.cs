using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>The player's timed advantages. All times are milliseconds on the server's clock.</summary>
public static class PlayerBuffsSystem
{
    public const string ID = "PlayerBuffsSystem";

    private static readonly SavedRecord<PlayerBuffsSystemSaveData> Record = new(ID);

    /// <summary>Starts a buff, or lengthens it while it runs.</summary>
    public static void AddBuff(BuffType buffType, long duration)
    {
        if (Find(buffType) is not { } buff)
        {
            buff = new SavedBuff { type = buffType };
            Record.Data.buffSaves.Add(buff);
        }

        if (!MultiplayerController.ServerTimeIsFresh)
        {
            // It begins when the clock is next measured, or a sleep just before would use it up.
            (buff.timestamp, buff.duration) = (long.MaxValue / 2, GetRemainingBuffDuration(buffType));
        }
        else if (!BuffActive(buffType))
        {
            (buff.timestamp, buff.duration) = (MultiplayerController.ServerTime, 0);
        }

        buff.duration += duration;
        Record.Save();
    }

    public static long GetRemainingBuffDuration(BuffType buffType) =>
        Find(buffType) is { duration: > 0 } buff
            ? Math.Clamp(buff.timestamp + buff.duration - MultiplayerController.ServerTime, 0, buff.duration)
            : 0;

    public static long GetBuffTimeStamp(BuffType buffType) => Find(buffType)?.timestamp ?? 0;

    public static long GetFullBuffDuration(BuffType buffType) => Find(buffType)?.duration ?? 0;

    /// <summary>Whether the player has ever had the buff.</summary>
    public static bool BuffExists(BuffType buffType) => Find(buffType) is not null;

    public static bool BuffActive(BuffType buffType) => GetRemainingBuffDuration(buffType) > 0;

    internal static IEnumerable<BuffDurationInGameNotification> StateCountdowns() =>
        Enum.GetValues<BuffType>().Where(BuffActive).Select(buffType => new BuffDurationInGameNotification(buffType));

    internal static void BringTimesBackTo(long now)
    {
        foreach (var buff in Record.Data.buffSaves.Where(buff => buff.timestamp > now))
        {
            buff.timestamp = now;
            Record.Save();
        }
    }

    private static SavedBuff? Find(BuffType buffType) => Record.Data.buffSaves.Find(buff => buff.type == buffType);
}
