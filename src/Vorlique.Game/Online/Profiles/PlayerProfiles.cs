/*
 * Keeps the signed-in player's record under "Players" up to date and reads the public profiles of
 * others. Initialize hooks the sign-in and server time events; a sign-in then reconciles name and
 * icon with the server and stamps the profile. Paths to a player's record go through RecordOf,
 * which rejects an illegal id, and single values are stored through Own and Write. The face cache
 * stands apart: callers fill and empty it, and no database read here consults it.
 */
using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>The player records in the database: the local player's public profile, and those of others.</summary>
public static partial class PlayerProfiles
{
    private const string BasicProfile = "profile/basic";
    private const string Face = BasicProfile + "/barebones";

    private static readonly Dictionary<string, BarebonesPlayerProfile> CachedFaces = [];

    /// <summary>
    /// Has to be set before a sign-in is handled, as the reconciliation reads it without a null
    /// check.
    /// </summary>
    public static ILocalFace LocalFace { private get; set; } = null!;

    public static void Initialize()
    {
        SaveLineage.AdoptSingleHash();
        EventManager.OnAuthenticated.Subscribe(OnAuthenticated);
        MultiplayerController.OnServerTimeMeasured += OnServerTimeMeasured;
        // Handles a player who is signed in by now; with None it does nothing. The second argument
        // is not read, so the same value serves for both.
        OnAuthenticated(MultiplayerController.AuthenticatedWith, MultiplayerController.AuthenticatedWith);
    }

    public static void Dispose()
    {
        StopListeningForOtherLogins();
        MultiplayerController.OnServerTimeMeasured -= OnServerTimeMeasured;
        CachedFaces.Clear();
    }

    public static DatabaseReference GetPlayerProfilesDatabaseReference() =>
        MultiplayerController.GetDatabaseReference(DatabaseShard.Default, "Players");

    /// <summary>True for a simulated player, who neither chats nor makes friends.</summary>
    public static bool IsHousePlayer(string playerUID) => playerUID.StartsWith(NodeNames.HousePlayer, StringComparison.Ordinal);

    /// <exception cref="DatabaseException">The id is empty or would lead elsewhere in the database.</exception>
    public static DatabaseReference GetPlayerDataPathToBasicProfile(string playerUID) => RecordOf(playerUID).Child(BasicProfile);

    /// <summary>Null for an id that names no player, or one whose profile was never filled.</summary>
    public static async Task<BasePlayerProfile?> GetBasePlayerProfileAsync(string playerUID)
    {
        // Checked here because RecordOf would throw for the same id, while callers of this method
        // get null.
        if (!NodeKey.IsLegal(playerUID))
        {
            return null;
        }
        var profile = (await GetPlayerDataPathToBasicProfile(playerUID).GetAsync()).As<BasePlayerProfile>();
        // Equals compares only name and icon, so the missing UID does not matter. With lastSave 0,
        // "Anonymous" and icon 0 give null, but icon 3 alone is enough to keep the profile.
        if (profile is null || (profile.lastSave == 0 && profile.barebones.Equals(new BarebonesPlayerProfile())))
        {
            return null;
        }
        profile.level = profile.level == 0 ? 1 : profile.level;
        profile.UID = playerUID;
        return profile;
    }

    /// <summary>Announces the player's club on the hub; the name is empty when there is none or it cannot be read.</summary>
    public static async Task GetPlayerGuild(string playerUID)
    {
        var guildName = "";
        await Read().Succeeds();
        EventManager.PlayerGuildLoaded(guildName);

        // As an async function it puts the exception for an illegal id into its task, where
        // Succeeds receives it, and a failed read leaves guildName empty.
        async Task Read() => guildName = (await GetPlayerDataPathToBasicProfile(playerUID).Child("guildName").GetAsync()).AsText();
    }

    /// <summary>Reconciles name and icon: the server's win, unless they are the defaults and the local ones are not.</summary>
    public static async Task UpdatePlayerBarebonesProfileFromServerAsync()
    {
        await Clock.Until(() => FileDatabase.Loaded, cancellation: SessionSteps.SessionEnd);
        var (own, local) = (Own(Face), LocalFace.Current);
        if ((await own.GetAsync()).As<BarebonesPlayerProfile>() is not { } stored)
        {
            await own.SetRecordAsync(local);
            return;
        }

        // Icon and name are settled separately. If the server has icon 5 and "Anonymous" while the
        // device has icon 2 and "Fox", the device takes icon 5 and uploads "Fox".
        if (stored.iconID != 0)
        {
            LocalFace.TakeIcon(stored.iconID);
        }
        else if (local.iconID != 0)
        {
            UpdatePlayerIconSpriteIDToServerAsync(local.iconID).InBackground();
        }

        if (stored.username != BarebonesPlayerProfile.DefaultUsername)
        {
            LocalFace.TakeUsername(stored.username);
        }
        else if (local.username != BarebonesPlayerProfile.DefaultUsername)
        {
            UpdateUsernameToServerAsync(local.username).InBackground();
        }
    }

    public static Task UpdateUsernameToServerAsync(string username) => Write(Face + "/username", username);

    public static Task UpdatePlayerIconSpriteIDToServerAsync(int iconID) => Write(Face + "/iconID", iconID);

    public static Task UpdateLocalPlayerFCMTokenAsync(string token) => Write("fcmToken", token).Succeeds();

    /// <summary>
    /// A non-zero lastSave also makes GetBasePlayerProfileAsync accept a profile that still has the
    /// default name and icon.
    /// </summary>
    public static void UpdateLastSaveData() => Write(BasicProfile + "/lastSave", DataValue.ServerTime).InBackground();

    public static void SetPremiumState(bool state) => Write(BasicProfile + "/premium", state).InBackground();

    public static void UpdateLevel(int levelID) => Write(BasicProfile + "/level", levelID).InBackground();

    /// <summary>Asks to join a club, and tells whether the request was made.</summary>
    public static Task<bool> AddNewGuildRequests(string guildName, string applicantMessage)
    {
        return Ask().SucceedsOrReports();

        async Task Ask() => await Own($"{BasicProfile}/guildRequests/{SingleKey(guildName)}").Once().SetAsync(applicantMessage);
    }

    public static void AddBarebonePlayerProfileToCache(BarebonesPlayerProfile newProfile)
    {
        // Looked up before the store, or a first entry would count as a replacement too. The event
        // is raised only for a replacement, even one with equal content.
        var replaced = CachedFaces.ContainsKey(newProfile.UID);
        CachedFaces[newProfile.UID] = newProfile;
        if (replaced)
        {
            EventManager.BarebonesPlayerProfileUpdated(newProfile);
        }
    }

    public static void RemoveBarebonePlayerProfileFromCache(string playerUID) => CachedFaces.Remove(playerUID);

    public static BarebonesPlayerProfile? GetCachedBarebonesPlayerProfile(string playerUID) => CachedFaces.GetValueOrDefault(playerUID);

    private static void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous)
    {
        // Signed out, there is no own record to write to.
        if (current == AuthenticationMethod.None)
        {
            return;
        }
        Log.Info("Player authenticated");
        UpdatePlayerBarebonesProfileFromServerAsync().InBackground();
        // A guest's sign-in leaves the stored flag as it is.
        if (current.IsAccount())
        {
            SetPremiumState(true);
        }
        UpdateLastSaveData();
    }

    /// <summary>Also after each pause, for a game that is never closed.</summary>
    private static void OnServerTimeMeasured(long time) => UpdateLastSaveData();

    private static string SingleKey(string key) =>
        NodeKey.IsLegal(key) ? key : throw new DatabaseException(BackendError.BadRequest, "A name in a path is empty or not allowed.");

    private static DatabaseReference RecordOf(string playerUID) => GetPlayerProfilesDatabaseReference().Child(SingleKey(playerUID));

    /// <summary>
    /// The id is read at each call, so a reference belongs to whoever is signed in when it is made
    /// and keeps pointing there.
    /// </summary>
    internal static DatabaseReference Own(string path) => RecordOf(MultiplayerController.LocalUserUID).Child(path);

    /// <summary>
    /// Async so that an illegal key fails the returned task instead of throwing at callers that run
    /// it in the background.
    /// </summary>
    private static async Task Write(string path, DataValue value) => await Own(path).SetAsync(value);
}
