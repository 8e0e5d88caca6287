using System.Buffers.Text;

namespace Vorlique.Backend;

/// <summary>Player records and server saves. Leaves that only functions keep, such as the friend count, have no write rule.</summary>
internal sealed class PlayersFeature : Feature
{
    public const int MaxNameLength = 100;

    private const string Player = "Default/{mode}/Players/{uid}";
    private const string Profile = $"{Player}/profile/basic";
    private const string Progress = "Progress/{mode}/{uid}";

    private static readonly UsernameFilter Names = new();

    /// <summary>The player's club shows it to everyone in it.</summary>
    private static readonly Rate FaceChanges = new(Burst: 20, PerSecond: 0.1);

    public override IEnumerable<Rule> Rules =>
    [
        new($"{Player}/loggedInToken", Listen: client => client.IsOwner, Write: Owner(value => !value.Exists || value.IsText(256))),
        new($"{Player}/fcmToken", Write: Owner(value => !value.Exists || value.IsText(4096))) { Pace = null },

        // A player looks others up by a code that somebody has typed.
        new("Default/{mode}/Players/{code}/profile/basic", Read: client => client.IsSignedIn),
        new($"{Profile}/guildName", Read: client => client.IsSignedIn, Listen: client => client.IsOwner),
        new($"{Profile}/level", Write: Owner(value => value.IsCount())) { Pace = null },
        new($"{Profile}/premium", Write: Owner(value => value.Kind == DataKind.Bool)) { Pace = null },
        new($"{Profile}/lastSave", Write: Owner(value => value.Kind == DataKind.ServerTime)) { Pace = null },
        new($"{Profile}/barebones", Read: client => client.IsOwner, Write: Owner(face => IsFace(face) && IsOwnName(face["username"])))
        {
            Pace = FaceChanges,
        },
        new($"{Profile}/barebones/username", Write: Owner(IsOwnName)) { Pace = FaceChanges },
        new($"{Profile}/barebones/iconID", Write: Owner(value => value.IsInt())) { Pace = FaceChanges },
        new($"{Progress}/save", Write: client => client.IsOwner && IsSave(client.After) && FollowsOn(client)),
        new($"{Progress}/save/data", Read: client => client.IsOwner),
        new($"{Progress}/save/hash", Listen: client => client.IsOwner),
    ];

    public override void Forget(IDatabase database, string mode, string userId)
    {
        database.Write(NodePath.Parse($"Default/{mode}/Players/{userId}"), DataValue.Missing);
        database.Write(NodePath.Parse($"Progress/{mode}/{userId}"), DataValue.Missing);
    }

    /// <summary>There is such a player: she has been here, and has not deleted her account.</summary>
    public static bool Know(IDatabaseReader database, string mode, string userId) =>
        database.Exists(NodePath.Parse($"Default/{mode}/Players/{userId}/profile"));

    /// <summary>The name and the icon that she has in the lists of others.</summary>
    public static DataValue FaceOf(IDatabaseReader database, string mode, string userId)
    {
        var face = database.Read(Club.Profile(mode, userId).Child("barebones"));
        return DataValue.Record(("username", face["username"].Text ?? ""), ("iconID", face["iconID"].Integer ?? 0));
    }

    private static Func<WriteAccess, bool> Owner(Func<DataValue, bool> isValid) => client => client.IsOwner && isValid(client.After);

    public static bool IsFace(DataValue face) =>
        face.HasOnly("username", "iconID") && face["username"].IsText(MaxNameLength) && face["iconID"].IsInt();

    /// <summary>What a player says of herself. Of others she may repeat an older name, which the game would no longer take.</summary>
    public static bool IsOwnName(DataValue name) =>
        name.Text is { } text && Names.InputIsSafe(text) == InputRejectionReason.None;

    /// <summary>The game does so when it signs in. Nobody can open, block or report a player of whom it has not been noted.</summary>
    public static void NoteVisit(IDatabase database, string mode, string userId)
    {
        var visit = Club.Profile(mode, userId).Child("lastSave");
        if (!database.Exists(visit))
        {
            database.Write(visit, database.Now);
        }
    }

    /// <summary>Other characters could take up six times their number.</summary>
    private static bool IsSave(DataValue save) =>
        save.HasOnly("data", "hash", "replaces") && Base64.IsValid(save["data"].Text ?? "-") && save["hash"].IsText(64);

    /// <summary>An upload that names the hash of the copy it replaces is refused once another device has got there first.</summary>
    private static bool FollowsOn(WriteAccess client) =>
        !client.After["replaces"].Exists || client.After["replaces"].Text == (client.Before["hash"].Text ?? "");
}
