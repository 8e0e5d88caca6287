/*
 * Keeps the record of bought icon sets and tells whether a set may be used; unlocking waits for
 * the saved data, adds the set and announces it.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

public sealed partial class PickPlayerIcon
{
    private const int SavePollMilliseconds = 500;

    private static readonly SavedRecord<PickPlayerIconSaveData> Record = new("PickPlayerIconSaveData");

    public static bool IsPlayerIconTypeCategoryFree(PlayerIconType type) => type == PlayerIconType.Avatar;

    public static bool IsPlayerIconTypeCategoryUnlocked(PlayerIconType type) =>
        IsPlayerIconTypeCategoryFree(type) || (FileDatabase.Loaded && Record.Data.unlocked?.Contains(type) == true);

    public static async Task UnlockPlayerIconTypeCategory(PlayerIconType type)
    {
        await Clock.Until(() => FileDatabase.Loaded, SavePollMilliseconds);
        // Tested after the wait, since only loaded data can show that the set is already there.
        if (!IsPlayerIconTypeCategoryUnlocked(type))
        {
            Record.Change(data => (data.unlocked ??= []).Add(type));
            EventManager.PlayerIconTypeCategoryUnlocked(type);
        }
    }
}
