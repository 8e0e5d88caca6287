/*
 * Declares plain records of saved level progress, claims and display state. Level numbers count
 * from 1, so those fields start at 1 and a fresh record stands for the first level.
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

public sealed class LevelRewardObjectSaveData : SaveData
{
    public bool isClaimed;
}

public sealed class LevelRewardsPopupLikesBarSaveData : SaveData
{
    public int previouslyReachedLevelID = 1;
}

public sealed class PlayerLevelButtonSaveData : SaveData
{
    public float previousShownPercentage;
    public int previousShownLevel = 1;
    public bool viewedRewardsForLevel;
}
