using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

/// <summary>The clubs service. It learns the player's club from her profile, which only the backend writes, and keeps it live.</summary>
public static partial class GuildsLoader
{
    private static IDisposable? guildNameListener;

    /// <summary>Counts the sessions, so that an answer which outlives its own is dropped.</summary>
    private static int session;

    /// <summary>The club that her profile names. It differs from <see cref="playerGuildName"/> while she is on her way out.</summary>
    private static string membership = "";

    /// <summary>Null while she is in no club, or it has not been loaded.</summary>
    public static Guild? playerGuild { get; private set; }

    /// <summary>Empty while she is in no club.</summary>
    public static string playerGuildName { get; private set; } = "";

    public static DatabaseReference databaseGuildsReference => Node("Guilds");

    public static DatabaseReference databaseChallengeReference => Node("Challenges");

    public static DatabaseReference databaseGuildListReference => Node("GuildList");

    private static GuildPopUpManager? Scene => GuildPopUpManager.instance;

    public static void Initialize() => Start(++session).Forget();

    public static void Dispose()
    {
        session++;
        guildNameListener?.Dispose();
        EventManager.OnPlayerGuildLoaded.Unsubscribe(OnPlayerGuildLoaded);
        GuildCompetitionAndChallegeInfo.Dispose();
        PlayerLeftTheGuild();
        membership = "";
        loadedRecommendedGuilds.Clear();
    }

    /// <summary>Forgets the player's club.</summary>
    public static void PlayerLeftTheGuild()
    {
        (playerGuild, playerGuildName) = (null, "");
        UnsubscribeFromGuild();
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();
    }

    public static void OpenErrorPopup(string reason) => AlertPopup.Show("OOPS!!", reason, closeOnBackgroundClick: false);

    private static DatabaseReference Node(string name) => MultiplayerController.GetDatabaseReference(DatabaseShard.Guilds, name);

    // Her club is judged against the running season and against what her save says she has collected, so both come first.
    private static async Task Start(int started)
    {
        await Clock.Until(() => session != started || (MultiplayerController.LogInCompleted && FileDatabase.Loaded));
        if (session == started)
        {
            await GuildCompetitionAndChallegeInfo.Initialize();
        }

        if (session == started && MultiplayerController.LocalUserUID is { Length: > 0 } uid)
        {
            guildNameListener = PlayerProfiles.GetPlayerDataPathToBasicProfile(uid).Child("guildName")
                .Watch(name => OnMembershipChanged(name.AsText()));
            EventManager.OnPlayerGuildLoaded.Subscribe(OnPlayerGuildLoaded);
            await PlayerProfiles.GetPlayerGuild(uid);
        }
    }

    // A failed read is announced as an empty name, so only the listener may say that she has no club.
    private static void OnPlayerGuildLoaded(string guildName)
    {
        EventManager.OnPlayerGuildLoaded.Unsubscribe(OnPlayerGuildLoaded);
        if (guildName != "")
        {
            OnMembershipChanged(guildName);
        }
    }

    private static void OnMembershipChanged(string guildName)
    {
        if (guildName == membership)
        {
            return;
        }

        var wasPutOut = playerGuildName != "";
        PlayerLeftTheGuild();
        membership = playerGuildName = guildName;

        // Her coming or going has changed a row of the list.
        guildsLastUpdatedAt = 0;
        if (guildName != "")
        {
            LoadGuild(guildName, assignCurrentlyOpened: true, assignPlayerGuild: true).Forget();
        }
        else if (wasPutOut)
        {
            Scene?.PlayerWasPutOut();
        }
    }
}
