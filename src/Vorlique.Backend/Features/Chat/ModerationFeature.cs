/*
 * Decides who moderates, who is banned and which reports are stored. RoleOf and IsBanned read the
 * database at each call, so a changed role or ban counts from the next check, also in the chat
 * rooms that ask them. A client's ban or report must first pass Bans or IsReport; a stored report
 * then triggers Receive, which dates it and trims the list.
 */
namespace Vorlique.Backend;

/// <summary>Roles, which operators give; bans, which moderators give; and the reports that players leave for the operators.</summary>
internal sealed class ModerationFeature : Feature
{
    /// <summary>
    /// Under Reports the uid is the player reported, while under Stats it is the player who writes,
    /// so the two rules check opposite things.
    /// </summary>
    private const string Feedback = "Default/{mode}/Feedback/Players/{uid}";
    private const string Reports = $"{Feedback}/Reports";
    private const int MaxStatLength = 200;
    private const int ReportsKept = 200;

    /// <summary>
    /// IsStats takes from here both the fields it admits and those it checks for length, so a name
    /// added here gets both.
    /// </summary>
    private static readonly string[] StatTexts =
        ["name", "os", "appVersion", "firstAppVersion", "firstLoginDate", "deviceModel", "screenSize"];

    public override IEnumerable<Rule> Rules =>
    [
        new("Default/Roles/{uid}/role", Listen: client => client.IsOwner),
        new("Chat/Bans/{uid}", Listen: client => client.IsOwner || RoleOf(client) != ModeratorRole.None, Write: Bans)
        {
            End = End.WithAccount,
        },
        new($"{Reports}/{{report}}", Write: IsReport) { Pace = new(10, 0.01), End = End.WhenOld },
        new($"{Feedback}/Stats", Write: client => client.IsOwner && IsStats(client.After)),
    ];

    public override IEnumerable<ChildIndex> Indexes => [new(Reports, "ts")];

    public override IEnumerable<Trigger> Triggers => [new($"{Reports}/{{report}}", Receive)];

    /// <summary>
    /// A signed-in player without a stored role gets the value 0; a client without a user id gets
    /// None without a read.
    /// </summary>
    public static ModeratorRole RoleOf(Access client) =>
        client.UserId is { } userId ? (ModeratorRole)(client.Database.Read(Role(userId).Child("role")).Integer ?? 0) : ModeratorRole.None;

    public static bool IsBanned(Access client) =>
        client.UserId is { } userId && client.Database.Read(Ban(userId)).Integer is not (null or 0);

    /// <summary>
    /// Role and ban lie outside the modes, so they go whichever mode is passed, while reports and
    /// stats go for that mode only.
    /// </summary>
    public override void Forget(IDatabase database, string mode, string userId)
    {
        database.Write(Role(userId), DataValue.Missing);
        database.Write(Ban(userId), DataValue.Missing);
        database.Write(NodePath.Parse($"Default/{mode}/Feedback/Players/{userId}"), DataValue.Missing);
    }

    private static NodePath Role(string userId) => NodePath.Parse($"Default/Roles/{userId}");

    private static NodePath Ban(string userId) => NodePath.Parse($"Chat/Bans/{userId}");

    /// <summary>Never herself, or a banned moderator could lift her own ban.</summary>
    private static bool Bans(WriteAccess client) =>
        RoleOf(client) != ModeratorRole.None && IsAboutAnother(client) && (client.IsRemoval || IsOffense(client.After));

    /// <summary>The answer may have been lost, so a report may be made again in its own place.</summary>
    private static bool IsReport(WriteAccess client) =>
        IsAboutAnother(client)
        && PlayersFeature.Know(client.Database, client["mode"], client["uid"])
        && client.After.HasOnly("reporterUID", "message", "messageUID", "cityServerID", "reason", "ts")
        && client.After["reporterUID"].Text == client.UserId
        && client.After["message"].IsText(Limits.ChatMessageLength)
        && client.After["messageUID"].IsText(Limits.KeyLength)
        && client.After["cityServerID"].IsInt()
        && IsOffense(client.After["reason"])
        && client.After["ts"].Integer is not null
        && (!client.Before.Exists || client.Before["reporterUID"].Text == client.UserId);

    /// <summary>A report bears the server's time. Once there are too many, the oldest of whoever has made the most goes.</summary>
    private static void Receive(Change report, IDatabase database)
    {
        // A removal fires the trigger too, and dating it would bring the report back as a bare
        // time.
        if (!report.After.Exists)
        {
            return;
        }

        // Dating comes before trimming, so that a time the client claimed cannot decide which
        // report is oldest.
        database.Write(report.Path.Child("ts"), database.Now);
        var list = report.Path.Parent;
        if (database.Keys(list, new Selection("ts", Limit: ReportsKept + 1)).Count > ReportsKept)
        {
            // Of 201 reports, 150 by one player, her oldest goes and the other 51 stay.
            var mostByOne = database.Read(list).Children.GroupBy(other => other.Value["reporterUID"]).MaxBy(reports => reports.Count())!;
            database.Prune(list.Child(mostByOne.MinBy(other => other.Value["ts"].Integer).Key));
        }
    }

    private static bool IsAboutAnother(Access client) => client.IsSignedIn && !client.IsOwner;

    /// <summary>
    /// Zero is left out because IsBanned takes it for no ban; a value without an integer fails as
    /// well.
    /// </summary>
    private static bool IsOffense(DataValue value) => value.Integer is > 0 and <= (long)PlayerChatOffense.Harassment;

    private static bool IsStats(DataValue stats) =>
        stats.HasOnly([.. StatTexts, "hasPremium"])
        && StatTexts.All(field => stats[field].IsText(MaxStatLength))
        && stats["hasPremium"].Kind == DataKind.Bool;
}
