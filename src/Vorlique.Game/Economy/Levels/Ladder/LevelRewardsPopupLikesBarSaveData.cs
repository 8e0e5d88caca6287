/*
 * Stores the level the ladder's bar last celebrated, starting at 1.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class LevelRewardsPopupLikesBarSaveData : SaveData
{
    public int previouslyReachedLevelID = 1;
}
