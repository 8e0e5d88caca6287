using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Tools;

/// <summary>Short cuts through the game's progression, to be called inside the game.</summary>
public static class Progress
{
    private const int FirstCompetitionID = 101;

    /// <summary>Enters the dressing room: it has the bars, and level-ups and the daily bonus greet the player there.</summary>
    public static void EnterRoom() => Scenes.Load(SceneNames.ROOM_SCENE_NAME);

    /// <summary>Counts entries until she has made that many, which is what opens the features for meeting people.</summary>
    public static void HaveEntered(int total)
    {
        while (Statistics.TotalEnteredCompetitionsDuringLifetime() < total)
        {
            Statistics.RecordEntered(FirstCompetitionID);
        }
    }

    /// <summary>Wins competitions until their best scores add up to that many stars.</summary>
    public static void EarnStars(int total)
    {
        for (var earned = 0; earned < total; earned += 5)
        {
            Statistics.RecordCompleted(FirstCompetitionID + earned / 5, won: true, likesGathered: 0, Math.Min(5, total - earned));
        }
    }
}
