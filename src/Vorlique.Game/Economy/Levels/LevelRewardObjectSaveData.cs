/*
 * Holds the saved claim flag of one level reward slot.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class LevelRewardObjectSaveData : SaveData
{
    public bool isClaimed;
}
