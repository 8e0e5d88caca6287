/*
 * Keeps one entry of running figures per competition in a saved record, keyed by the competition's
 * client-side id written as text. RecordEntered and RecordCompleted find or create the entry,
 * change it and save at once, but do nothing until FileDatabase has loaded. The lifetime totals
 * are summed from the entries on each call, so there is no separate counter to keep in step.
 */
using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>How the player has fared in each competition. The best star scores make the level; the totals unlock features.</summary>
public static class Statistics
{
    public const string ID = "Statistics";

    private static readonly SavedRecord<StatisticsSaveData> Record = new(ID);

    /// <summary>
    /// Returns the record's own list, not a copy, so what EntryFor adds is saved. A null list is
    /// replaced and null entries are removed on each read, which lets callers use entries
    /// unchecked.
    /// </summary>
    private static List<CompetitionStatisticsObject> Entries
    {
        get
        {
            var entries = Record.Data.competitionStatistics ??= [];
            entries.RemoveAll(entry => entry is null);
            return entries;
        }
    }

    public static void SaveData() => Record.Save();

    public static CompetitionStatisticsObject? GetCompetitionStatisticsObject(string fileDatabaseID) =>
        Entries.Find(entry => entry.fileDatabaseID == fileDatabaseID);

    public static CompetitionStatisticsObject? GetCompetitionStatisticsObject(int clientSideID) =>
        GetCompetitionStatisticsObject(KeyOf(clientSideID));

    /// <summary>
    /// The list is a copy but the entries are not: changing one changes the stored figures.
    /// </summary>
    public static List<CompetitionStatisticsObject> GetAllCompetitionStatisticsObjects() => [.. Entries];

    public static int TotalEnteredCompetitionsDuringLifetime() => Entries.Sum(entry => entry.totalTimesEntered);

    public static int TotalCompletedCompetitionsDuringLifetime() => Entries.Sum(entry => entry.totalTimesCompleted);

    /// <param name="times">-1 for an entry that has failed after all.</param>
    public static void RecordEntered(int clientSideID, int times = 1)
    {
        if (FileDatabase.Loaded)
        {
            EntryFor(clientSideID).totalTimesEntered += times;
            SaveData();
        }
    }

    public static void RecordCompleted(int clientSideID, bool won, int likesGathered, float starsReceived, bool withFriend = false)
    {
        if (!FileDatabase.Loaded)
        {
            return;
        }

        var entry = EntryFor(clientSideID);
        entry.totalTimesWon += won ? 1 : 0;
        entry.totalLikesGathered += likesGathered;
        entry.totalTimesCompleted++;
        entry.totalFriendDuelsCompleted += withFriend ? 1 : 0;
        // Keeps the best score: 3.5 followed by 2 stays 3.5.
        entry.starsHighScore = Math.Max(entry.starsHighScore, starsReceived);
        SaveData();
        // Raised after saving, so listeners see the updated entry.
        EventManager.CompetitionStatisticsChanged(entry);
    }

    /// <summary>
    /// The invariant culture keeps the key the same whatever the device's language.
    /// </summary>
    private static string KeyOf(int clientSideID) => clientSideID.ToString(CultureInfo.InvariantCulture);

    private static CompetitionStatisticsObject EntryFor(int clientSideID)
    {
        if (GetCompetitionStatisticsObject(clientSideID) is not { } entry)
        {
            entry = new CompetitionStatisticsObject { fileDatabaseID = KeyOf(clientSideID) };
            Entries.Add(entry);
        }

        return entry;
    }
}
