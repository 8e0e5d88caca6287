using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>Remembers that the level reward of this name was claimed. The trends buttons have locks of their own.</summary>
public static class RecentWinningLooks
{
    private static readonly SavedRecord<BoolSaveData> Record = new("RecentWinningLooks");

    public static void SetState(bool unlocked) => Record.Change(data => data.value = unlocked);

    public static bool LoadState() => Record.Data.value;
}
