using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

/// <summary>The clubs service. It learns the player's club from her profile, which only the backend writes, and keeps it live.</summary>
public static partial class GuildsLoader
{
    private static readonly Membership Membership = new();

    /// <inheritdoc cref="Membership.Club"/>
    public static Guild? playerGuild => Membership.Club;

    /// <inheritdoc cref="Membership.ClubName"/>
    public static string playerGuildName => Membership.ClubName;

    /// <summary>Whether her profile has said in this session which club she is in, if any.</summary>
    public static bool KnowsClub { get; private set; }

    public static DatabaseReference databaseGuildsReference => Node("Guilds");

    public static DatabaseReference databaseChallengeReference => Node("Challenges");

    public static DatabaseReference databaseGuildListReference => Node("GuildList");

    private static GuildPopUpManager? Scene => GuildPopUpManager.instance;

    public static void Initialize() => Start(SessionSteps.SessionEnd).Forget();

    public static void Dispose()
    {
        KnowsClub = false;
        BackendClient.Current.Reconnected -= LoadPlayerGuild;
        EventManager.OnPlayerGuildLoaded.Unsubscribe(OnPlayerGuildLoaded);
        GuildCompetitionAndChallegeInfo.Dispose();
        UnsubscribeFromGuild();
        Membership.Follow("");
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();
        loadedRecommendedGuilds.Clear();

        // The next session may be another player's, and her own pays what she has not heard of.
        Announcements.Withdraw(SeasonPrize.HandOverTitle);
    }

    /// <summary>Forgets the player's club, as she wishes.</summary>
    public static void PlayerLeftTheGuild()
    {
        Membership.Leave();
        UnsubscribeFromGuild();
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();
    }

    public static AlertPopup? OpenErrorPopup(string reason) => AlertPopup.Show("OOPS!!", reason, closeOnBackgroundClick: false);

    private static DatabaseReference Node(string name) => MultiplayerController.GetDatabaseReference(DatabaseShard.Guilds, name);

    // Her club is judged against the running season and against what her save says she has collected, so both come first.
    private static async Task Start(CancellationToken sessionEnd)
    {
        await Clock.Until(() => MultiplayerController.LogInCompleted && FileDatabase.Loaded, cancellation: sessionEnd);
        await GuildCompetitionAndChallegeInfo.Initialize().WaitAsync(sessionEnd);
        if (MultiplayerController.LocalUserUID is { Length: > 0 } uid)
        {
            var guildName = PlayerProfiles.GetPlayerDataPathToBasicProfile(uid).Child("guildName");
            sessionEnd.Register(guildName.Watch(name => OnMembershipChanged(name.AsText())).Dispose);
            BackendClient.Current.Reconnected += LoadPlayerGuild;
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
        KnowsClub = true;
        if (guildName == "")
        {
            FormerFee.Settle(null);
            HandOver().Forget();
        }

        var former = playerGuildName;
        if (!Membership.Follow(guildName))
        {
            return;
        }

        UnsubscribeFromGuild();
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();

        // Her coming or going has changed a row of the list.
        guildsLastUpdatedAt = 0;
        if (guildName == "" && former != "")
        {
            Scene?.PlayerWasPutOut(former);
        }

        LoadPlayerGuild();
    }

    /// <summary>Reads her club, unless the game has it. The first try may have failed with the connection.</summary>
    private static void LoadPlayerGuild()
    {
        if (playerGuildName != "" && playerGuild is null)
        {
            LoadGuild(playerGuildName).Forget();
        }
    }
}
