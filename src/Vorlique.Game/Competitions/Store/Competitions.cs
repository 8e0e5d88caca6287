using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

public enum CompetitionOrderByMethod
{
    ShowCount = 0,
    TimeStamp = 1,
}

public enum CompetitionSortOrder
{
    First = 0,
    Last = 1,
}

/// <summary>The duels in the database. Reads need the backend and a build that it still serves; writes are simply tried.</summary>
public static partial class Competitions
{
    /// <summary>The list of running duels.</summary>
    public const string A = "A";

    /// <summary>The list of ended duels.</summary>
    public const string S = "S";

    /// <summary>The pool of opponents.</summary>
    public const string I = "I";

    /// <summary>How many duels are read where the first few are of no use. Even the largest fit into one answer.</summary>
    public const int FurthestLook = 100;

    /// <summary>How many duels a voter is kept waiting for beyond the first few of each competition.</summary>
    private const int MostReadFurther = 500;

    private const string ShowCountField = nameof(CompetitionEntry.sc);

    private static int readFurther;

    private static bool CanRead => MultiplayerController.IsServed;

    private static string Me => MultiplayerController.LocalUserUID;

    public static string GetStringFromOrderByMethodType(CompetitionOrderByMethod method) => method switch
    {
        CompetitionOrderByMethod.ShowCount => ShowCountField,
        CompetitionOrderByMethod.TimeStamp => nameof(CompetitionEntry.ts),
        _ => throw new NotImplementedException($"{method} is not defined!"),
    };

    /// <summary>Whether a duel may be written: it has at least two competitors, all different.</summary>
    public static bool ValidateCompetitionEntry(CompetitionEntry entry) =>
        entry.usrs.Count >= 2 && entry.usrs.DistinctBy(user => user.UID).Count() == entry.usrs.Count;

    /// <summary>The valid duels at one end of a list, in ascending order; none when the read fails.</summary>
    public static async Task<List<CompetitionEntry>> GetCompetitionEntries(
        CompetitionObject competition,
        int numberOfEntries,
        string listName,
        CompetitionOrderByMethod orderByMethod,
        CompetitionSortOrder sortOrder,
        bool includeSelf)
    {
        // The player's own duels may be among those read, and should not use up the number.
        var limit = numberOfEntries + competition.GetEntryCountWithStatus(Entered) + competition.GetEntryCountWithStatus(Completed);
        if (!CanRead || limit <= 0)
        {
            return [];
        }

        var ordered = ListOf(competition, listName).OrderByChild(GetStringFromOrderByMethodType(orderByMethod));
        var (entries, read) = await Read(limit);

        // A few strangers can name the player in all the duels that come first, and she would have none to vote on.
        if (entries.Count == 0 && read == limit && limit < FurthestLook && readFurther < MostReadFurther)
        {
            readFurther += FurthestLook;
            (entries, _) = await Read(FurthestLook);
        }

        return [.. entries.Take(limit)];

        async Task<(List<CompetitionEntry> Entries, int Read)> Read(int count)
        {
            var list = await TryRead(sortOrder == CompetitionSortOrder.First ? ordered.LimitToFirst(count) : ordered.LimitToLast(count));
            List<DataSnapshot> nodes = [.. list?.Children ?? []];
            var found = nodes.Select(node => ToEntry(node, listName)).OfType<CompetitionEntry>();
            return ([.. found.Where(entry => includeSelf || !Involves(entry))], nodes.Count);
        }
    }

    private static bool Involves(CompetitionEntry entry) => IsMine(entry.uid) || entry.usrs.Exists(user => user.UID == Me);

    private static bool IsMine(string entryId) => entryId.Contains(Me, StringComparison.Ordinal);

    private static DatabaseReference ListOf(CompetitionObject competition, string listName) =>
        MultiplayerController.GetDatabaseReference(DatabaseShard.Default, "Comps").Child(competition.ServerID).Child(listName);

    /// <summary>Null when the read fails, which is not the same as a node that does not exist.</summary>
    private static Task<DataSnapshot?> TryRead(Query query) => query.GetAsync().OrDefault();

    /// <summary>Null for anything but a whole duel of two different players: other clients wrote these nodes.</summary>
    private static CompetitionEntry? ToEntry(DataSnapshot node, string listName)
    {
        var isWhole = node.HasChild(ShowCountField) && node.HasChild(nameof(CompetitionEntry.ts));
        if (!isWhole || node.TryAs<CompetitionEntry>() is not { usrs: [{ } first, { } second] } entry || first.UID == second.UID)
        {
            return null;
        }

        (entry.uid, entry.IsAStoredCompetition) = (node.Key, listName == S);
        (first.DownloadedPositionInList, second.DownloadedPositionInList) = (0, 1);
        return entry;
    }
}
