/*
 * Holds the saved entries for competitions and leaderboards; both lists start out empty.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class StatisticsSaveData : SaveData
{
    public List<CompetitionStatisticsObject> competitionStatistics = [];
    public List<LeaderboardStatisticsObject> leaderboardStatistics = [];
}
