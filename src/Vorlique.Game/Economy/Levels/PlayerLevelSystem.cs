using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The player's level, derived from their best star score in each competition, and the popups that celebrate it.</summary>
public static class PlayerLevelSystem
{
    private const int StarsPerOldWin = 4;

    private static readonly SavedRecord<PlayerLevelSystemSaveData> Record = new("PlayerLevelSystem");
    private static PlayerLevel? playerLevel;

    public static IReadOnlyList<PlayerLevel> PlayerLevels => field ??= PlayerLevelList.Read().GetList();

    /// <summary>
    /// The first reward that a level reached by the player still has for her, such as after she closed its popup. Those that run on a
    /// clock come last, as she may be saving them.
    /// </summary>
    public static LevelRewardObject? WaitingReward =>
        PlayerLevels.Take(CurrentPlayerLevel.LevelID).SelectMany(level => level.Rewards).Where(slot => !slot.IsClaimed).MinBy(slot => slot.LevelReward.Duration);

    public static PlayerLevel CurrentPlayerLevel => playerLevel ?? ResolvePlayerCurrentLevel();

    /// <summary>The stars that count towards the level.</summary>
    public static int Score => GetScoreNeededForBaseLevel() + GetAllCompetitionHighscoreSum();

    public static PlayerLevel? GetLevelByID(int id) => PlayerLevels.ElementAtOrDefault(id - 1);

    public static int GetLevelCount() => PlayerLevels.Count;

    public static int GetMaxLevelID() => PlayerLevels[^1].LevelID;

    public static int GetScoreNeededForLevel(int levelID) => PlayerLevels.Take(levelID).Sum(level => level.ScoreRequired);

    public static int GetScoreNeededForBaseLevel() => Record.Data.baseScoreFromOldSystem;

    public static int GetAllCompetitionHighscoreSum() => Statistics.GetAllCompetitionStatisticsObjects()
        .Where(entry => entry.starsHighScore > 0)
        .Sum(entry => (int)CompetitionStars.CeilToFulls(entry.starsHighScore));

    public static int GetScoreGatheredThisLevel() => Score - GetScoreNeededForLevel(CurrentPlayerLevel.LevelID);

    /// <summary>How far the player is towards the next level, from 0 to 1; 1 at the last level.</summary>
    public static float GetProgressToNextLevel() => GetLevelByID(CurrentPlayerLevel.LevelID + 1) is { } next
        ? Maths.Clamp01(GetScoreGatheredThisLevel() / (float)next.ScoreRequired)
        : 1;

    public static List<LevelRewardObject> GetLevelRewardObjectWhichContainRewardType(RewardType type) =>
        [.. PlayerLevels.SelectMany(level => level.Rewards).Where(slot => slot.LevelReward.Type == type)];

    /// <summary>The level reward that unlocks the other colours of a type of hair or tattoo.</summary>
    public static LevelRewardObject? ColourRewardOf(ClothingType type) =>
        GetLevelRewardObjectWhichContainRewardType(type.GetRewardTypeForClothingType()).FirstOrDefault();

    internal static void Dispose() => playerLevel = null;

    internal static void OnDataLoaded()
    {
        if (Record.Exists)
        {
            Record.Change(CarryOverOldLevel);
        }

        ResolvePlayerCurrentLevel();
        foreach (var slot in PlayerLevels.SelectMany(level => level.Rewards))
        {
            slot.RestoreLastingUnlock();
        }
    }

    internal static void ResolveLevelUpPopupState()
    {
        if (SceneNames.IsInHomeScene && !BaseScene.Shows<LevelUpPopup>())
        {
            ShowLevelUpPopup();
        }
    }

    internal static PlayerLevel ResolvePlayerCurrentLevel()
    {
        var score = Math.Max(0, Score);
        var celebrated = Record.Data.lastLevelUpPopupShownLevelID;
        var level = PlayerLevels.Last(level => level.LevelID <= celebrated || GetScoreNeededForLevel(level.LevelID) <= score);
        if (level != playerLevel)
        {
            playerLevel = level;
            EventManager.PlayerLevelChanged(level);
        }

        return level;
    }

    // The counter moves first: a popup that is dismissed does not return, and its rewards wait on the level screen.
    private static void ShowLevelUpPopup()
    {
        while (Record.Data.lastLevelUpPopupShownLevelID < CurrentPlayerLevel.LevelID)
        {
            Record.Change(data => data.lastLevelUpPopupShownLevelID++);
            if (GetLevelByID(Record.Data.lastLevelUpPopupShownLevelID) is { } level && level.Rewards.Any(slot => !slot.IsClaimed))
            {
                BaseScene.Instance?.OpenPopup<LevelUpPopup>(PopupNames.LEVEL_UP_POPUP_NAME, popup =>
                {
                    popup.Setup(level);
                    popup.onClose += ShowLevelUpPopup;
                });
                return;
            }
        }
    }

    // Levels were once stored as a number. Such a level is turned, once, into stars on the competitions that were won.
    private static void CarryOverOldLevel(PlayerLevelSystemSaveData data)
    {
        if (data.currentLevelID is >= 2 and var oldLevel)
        {
            data.levelIDReachedWithOldSystem = data.levelIDReachedWithOldSystem == 0 ? oldLevel : data.levelIDReachedWithOldSystem;
            data.lastLevelUpPopupShownLevelID = data.lastLevelUpPopupShownLevelID <= 1 ? oldLevel : data.lastLevelUpPopupShownLevelID;
            var unplaced = PlaceOnWonCompetitions(GetScoreNeededForLevel(data.levelIDReachedWithOldSystem));
            data.baseScoreFromOldSystem = unplaced > 0 ? unplaced : data.baseScoreFromOldSystem;
            data.currentLevelID = 1;
        }

        data.levelIDReachedWithOldSystem = Math.Max(1, data.levelIDReachedWithOldSystem);
        data.lastLevelUpPopupShownLevelID = Math.Max(1, data.lastLevelUpPopupShownLevelID);
    }

    private static int PlaceOnWonCompetitions(int stars)
    {
        foreach (var competition in CompetitionObjectList.All.Where(competition => competition.TimesWon > 0).TakeWhile(_ => stars > 0))
        {
            Statistics.GetCompetitionStatisticsObject(competition.Id)!.starsHighScore = Math.Min(stars, StarsPerOldWin);
            stars -= Math.Min(stars, StarsPerOldWin);
        }

        Statistics.SaveData();
        return stars;
    }
}
