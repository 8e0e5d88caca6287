using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Rankings;

/// <summary>Adds the player's results to her row of the day, and keeps the top rows of each board for the screens.</summary>
public static partial class MultiplayerLeaderboards
{
    /// <summary>Entries in her lifetime from which on a player takes part.</summary>
    public const int COMPETITIONS_TO_ENTER_AMOUNT = 15;

    /// <summary>A board with fewer rows cannot fill a podium, and nobody is said to be at its top.</summary>
    public const int RowsOfAContest = 3;

    /// <summary>The most rows that the backend lets anyone read, so a player below them has no exact place.</summary>
    public const int RankedRows = Limits.LeaderboardRowsRead;

    private const int RefreshDelay = 5000;

    private static readonly Dictionary<LeaderboardDuration, LoadedBoard> loadedLeaderboards = [];

    public static bool IsOpenToPlayer => Statistics.TotalEnteredCompetitionsDuringLifetime() >= COMPETITIONS_TO_ENTER_AMOUNT;

    public static void Initialize() => loadedLeaderboards.Clear();

    /// <summary>The top rows as last read, lowest first; none once their period is over. They may reach down to the player.</summary>
    public static IReadOnlyList<TrendingUserData> GetLoadedRows(LeaderboardDuration duration) => Current(duration)?.Rows ?? [];

    /// <summary>The player's own row, if the last load found her outside the top rows.</summary>
    public static TrendingUserData? GetMostRecentLocalPlayerTrendingUserData(LeaderboardDuration duration) => Current(duration)?.OwnRow;

    /// <summary>The key of the board's present period.</summary>
    public static string GetLeaderboardServerReferencePath(LeaderboardDuration duration) =>
        LeaderboardPeriods.KeyOf($"{duration}", DateOnly.FromDateTime(MultiplayerController.GetWorldWideCurrentDateTime()));

    public static string GetServerVariableNameFromLeaderboardType(LeaderboardType type) => type switch
    {
        LeaderboardType.AccruedLikes => nameof(TrendingUserData.AC),
        LeaderboardType.CompetitionsWon => nameof(TrendingUserData.CW),
        _ => "",
    };

    /// <summary>Adds one result to the player's row of the day, and a little later looks whether she is trending.</summary>
    public static async Task UpdateLeaderboards(TrendingUserData result)
    {
        if (!IsOpenToPlayer || MultiplayerSettings.BuildOutdated)
        {
            return;
        }

        if (result.AC > 0 || result.CW > 0)
        {
            var likes = new UncountedLikes { day = GetLeaderboardServerReferencePath(LeaderboardDuration.Daily), result = result };
            Outbox.Add(likes);
            await Outbox.Settled(likes);
        }

        await Clock.Delay(RefreshDelay);
        if (result.IsLocalPlayer)
        {
            await RefreshAllLeaderboards(createNotifications: true, LeaderboardType.AccruedLikes);
        }
    }

    public static async Task RefreshAllLeaderboards(bool createNotifications, LeaderboardType type)
    {
        foreach (var duration in Enum.GetValues<LeaderboardDuration>())
        {
            await LoadTopTrendingUsersFromServer(duration, createNotifications, type);
        }
    }

    /// <summary>Reads a board's top rows, and the player's own if it is not among them. Tells whether the board has any.</summary>
    /// <exception cref="BackendException">A read failed.</exception>
    public static async Task<bool> LoadTopTrendingUsersFromServer(
        LeaderboardDuration duration, bool createNotifications, LeaderboardType type)
    {
        if (!MultiplayerController.FirebaseAvailable())
        {
            return false;
        }

        var period = PeriodOf(duration);
        var rows = await GetTrendingServerUsers(period, type, MultiplayerSettings.MaximumTrendingUsersInLikesTrendingList);
        var board = loadedLeaderboards[duration] = new LoadedBoard(period.Key) { Rows = rows };
        if (rows.Count > 0 && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            var inTop = rows.Exists(row => row.IsLocalPlayer);
            board.OwnRow = inTop ? null : await DownloadRow(period, MultiplayerController.LocalUserUID);
            if (rows.Count >= RowsOfAContest && SetPlayerInTopOfLeaderboardStatus(duration, inTop) && inTop && createNotifications)
            {
                TellOfTop(duration);
            }
        }

        return rows.Count > 0;
    }

    /// <summary>Reads a board as it is now, down to the player's place if its top rows end above her.</summary>
    /// <exception cref="BackendException">The read failed.</exception>
    public static async Task LoadDownToLocalPlayer(LeaderboardDuration duration, LeaderboardType type)
    {
        await LoadTopTrendingUsersFromServer(duration, createNotifications: false, type);
        if (MultiplayerController.FirebaseAvailable()
            && Current(duration) is { OwnRow: not null, Rows.Count: MultiplayerSettings.MaximumTrendingUsersInLikesTrendingList } board)
        {
            board.Rows = await GetTrendingServerUsers(PeriodOf(duration), type, RankedRows);
        }
    }

    private static LoadedBoard? Current(LeaderboardDuration duration) =>
        loadedLeaderboards.GetValueOrDefault(duration) is { } board && board.Period == GetLeaderboardServerReferencePath(duration)
            ? board
            : null;

    private static DatabaseReference PeriodOf(LeaderboardDuration duration) =>
        MultiplayerController.GetDatabaseReference(DatabaseShard.Leaderboards, $"{duration}")
            .Child(GetLeaderboardServerReferencePath(duration));

    private static async Task<List<TrendingUserData>> GetTrendingServerUsers(DatabaseReference period, LeaderboardType type, int count)
    {
        var top = await period.OrderByChild(GetServerVariableNameFromLeaderboardType(type)).LimitToLast(count).GetAsync();
        return [.. top.Children.Select(ToRow).OfType<TrendingUserData>()];
    }

    private static async Task<TrendingUserData?> DownloadRow(DatabaseReference period, string uid) =>
        ToRow(await period.Child(uid).GetAsync());

    private static TrendingUserData? ToRow(DataSnapshot node)
    {
        var row = node.TryAs<TrendingUserData>();
        row?.UID = node.Key;
        return row;
    }

    private sealed record LoadedBoard(string Period)
    {
        public required List<TrendingUserData> Rows { get; set; }

        public TrendingUserData? OwnRow { get; set; }
    }
}
