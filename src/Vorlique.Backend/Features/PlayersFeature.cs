namespace Vorlique.Backend;

/// <summary>Player records and server saves. Leaves that only functions keep, such as the friend count, have no write rule.</summary>
internal sealed class PlayersFeature : Feature
{
    public const int MaxNameLength = 100;

    private const string Player = "Default/{mode}/Players/{uid}";
    private const string Profile = $"{Player}/profile/basic";

    public override IEnumerable<Rule> Rules =>
    [
        new($"{Player}/loggedInToken", Read: client => client.IsOwner, Write: Owner(value => !value.Exists || value.IsText(256))),
        new($"{Player}/fcmToken", Write: Owner(value => !value.Exists || value.IsText(4096))),
        new(Profile, Read: client => client.IsSignedIn),
        new($"{Profile}/level", Write: Owner(value => value.IsCount())),
        new($"{Profile}/premium", Write: Owner(value => value.Kind == DataKind.Bool)),
        new($"{Profile}/lastSave", Write: Owner(value => value.Kind == DataKind.ServerTime)),
        new($"{Profile}/barebones", Write: Owner(IsFace)),
        new($"{Profile}/barebones/username", Write: Owner(value => value.IsText(MaxNameLength))),
        new($"{Profile}/barebones/iconID", Write: Owner(value => value.IsInt())),
        new(
            "Progress/{mode}/{uid}/save",
            Read: client => client.IsOwner,
            Write: client => client.IsOwner && IsSave(client.After) && FollowsOn(client)),
    ];

    public override void Forget(IDatabase database, string userId)
    {
        foreach (var mode in NodeNames.Modes)
        {
            database.Write(NodePath.Parse($"Default/{mode}/Players/{userId}"), DataValue.Missing);
            database.Write(NodePath.Parse($"Progress/{mode}/{userId}"), DataValue.Missing);
        }
    }

    private static Func<WriteAccess, bool> Owner(Func<DataValue, bool> isValid) => client => client.IsOwner && isValid(client.After);

    public static bool IsFace(DataValue face) =>
        face.HasOnly("username", "iconID") && face["username"].IsText(MaxNameLength) && face["iconID"].IsInt();

    private static bool IsSave(DataValue save) =>
        save.HasOnly("data", "hash", "replaces") && save["data"].IsText(Limits.WriteLength) && save["hash"].IsText(64);

    /// <summary>An upload that names the hash of the copy it replaces is refused once another device has got there first.</summary>
    private static bool FollowsOn(WriteAccess client) =>
        !client.After["replaces"].Exists || client.After["replaces"].Text == (client.Before["hash"].Text ?? "");
}
