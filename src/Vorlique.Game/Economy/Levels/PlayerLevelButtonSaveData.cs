/*
 * Keeps the level button's saved display state, starting at level 1.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class PlayerLevelButtonSaveData : SaveData
{
    public float previousShownPercentage;
    public int previousShownLevel = 1;
    public bool viewedRewardsForLevel;
}
