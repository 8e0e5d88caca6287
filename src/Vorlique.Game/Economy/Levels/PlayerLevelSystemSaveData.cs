/*
 * Stores level progress for PlayerLevelSystem, where a currentLevelID of 2 or more marks a record
 * still to be carried over.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class PlayerLevelSystemSaveData : SaveData
{
    public int levelIDReachedWithOldSystem = 1;
    public int currentLevelID = 1;
    public int lastLevelUpPopupShownLevelID = 1;
    public int likesGatheredThisLevel;
    public int likesMultiplier = 1;
    public int baseScoreFromOldSystem;
}
