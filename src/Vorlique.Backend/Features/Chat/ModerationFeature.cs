namespace Vorlique.Backend;

/// <summary>Roles, which operators give; bans, which moderators give; and the reports that players leave for the operators.</summary>
internal sealed class ModerationFeature : Feature
{
    private const string Feedback = "Default/{mode}/Feedback/Players/{uid}";
    private const int MaxStatLength = 200;
    private const int ReportsKept = 200;

    private static readonly string[] StatTexts =
        ["name", "os", "appVersion", "firstAppVersion", "firstLoginDate", "deviceModel", "screenSize"];

    public override IEnumerable<Rule> Rules =>
    [
        new("Default/Roles/{uid}/role", Read: client => client.IsOwner),
        new("Chat/Bans/{uid}", Read: client => client.IsOwner || RoleOf(client) != ModeratorRole.None, Write: Bans),
        new($"{Feedback}/Reports/{{key}}", Write: Reports),
        new($"{Feedback}/Stats", Write: client => client.IsOwner && IsStats(client.After)),
    ];

    public override IEnumerable<Pace> Paces => [new($"{Feedback}/Reports/{{key}}", new Rate(10, 0.01))];

    public override IEnumerable<TimedJob> Jobs =>
    [
        new("Prune reports", TimeSpan.FromDays(1), run => run.Nodes($"{Feedback}/Reports").SelectMany(list => run.Trim(list, ReportsKept))),
    ];

    public static ModeratorRole RoleOf(Access client) =>
        client.UserId is { } userId ? (ModeratorRole)(client.Database.Read(Role(userId).Child("role")).Integer ?? 0) : ModeratorRole.None;

    public static bool IsBanned(Access client) =>
        client.UserId is { } userId && client.Database.Read(Ban(userId)).Integer is not (null or 0);

    public override void Forget(IDatabase database, string userId)
    {
        database.Write(Role(userId), DataValue.Missing);
        database.Write(Ban(userId), DataValue.Missing);
        foreach (var mode in NodeNames.Modes)
        {
            database.Write(NodePath.Parse($"Default/{mode}/Feedback/Players/{userId}"), DataValue.Missing);
        }
    }

    private static NodePath Role(string userId) => NodePath.Parse($"Default/Roles/{userId}");

    private static NodePath Ban(string userId) => NodePath.Parse($"Chat/Bans/{userId}");

    /// <summary>Never herself, or a banned moderator could lift her own ban.</summary>
    private static bool Bans(WriteAccess client) =>
        RoleOf(client) != ModeratorRole.None && IsAboutAnother(client) && (client.IsRemoval || IsOffense(client.After));

    private static bool Reports(WriteAccess client) =>
        IsAboutAnother(client)
        && client.After.HasOnly("reporterUID", "message", "messageUID", "cityServerID", "reason", "ts")
        && client.After["reporterUID"].Text == client.UserId
        && client.After["message"].IsText(Limits.ChatMessageLength)
        && client.After["messageUID"].IsText(Limits.KeyLength)
        && client.After["cityServerID"].IsInt()
        && IsOffense(client.After["reason"])
        && client.After["ts"].Integer is not null
        && !client.Before.Exists;

    private static bool IsAboutAnother(Access client) => client.IsSignedIn && !client.IsOwner && AccountService.IsUserId(client["uid"]);

    private static bool IsOffense(DataValue value) => value.Integer is > 0 and <= (long)PlayerChatOffense.Harassment;

    private static bool IsStats(DataValue stats) =>
        stats.HasOnly([.. StatTexts, "hasPremium"])
        && StatTexts.All(field => stats[field].IsText(MaxStatLength))
        && stats["hasPremium"].Kind == DataKind.Bool;
}
