using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

/// <summary>What a challenge asks of each member, and the most that one member can add.</summary>
public sealed record ChallengeDifficultyStats(int needed = 0, int maximum = 0);

/// <summary>The weekly challenge that all clubs run at the same time.</summary>
public static partial class GuildCompetitionAndChallegeInfo
{
    public static readonly ChallengeDifficultyStats notSelected = new(needed: 1, maximum: 1);

    private static IDisposable? listener;

    public static int seasonId { get; private set; }

    /// <summary>The running challenge's place in its season, from 0.</summary>
    public static int challengeId { get; private set; }

    public static int currentCityID1 { get; private set; }

    public static int currentCityID2 { get; private set; }

    /// <summary>The server time at which the running challenge began.</summary>
    public static long lastChallengeTimer { get; private set; }

    /// <summary>The length of a challenge in milliseconds.</summary>
    public static int timeToNextChallenge { get; private set; }

    public static ChallengeDifficultyStats easy { get; private set; } = new();

    public static ChallengeDifficultyStats normal { get; private set; } = new();

    public static ChallengeDifficultyStats hard { get; private set; } = new();

    public static ChallengeDifficultyStats hardCities { get; private set; } = new();

    /// <summary>Follows the settings as a whole, so that a new challenge never comes without its season, targets and cities.</summary>
    /// <returns>A task that ends when they have been read for the first time.</returns>
    public static Task Initialize()
    {
        var loaded = new TaskCompletionSource();
        listener?.Dispose();
        listener = MultiplayerController.GetDatabaseReference(DatabaseShard.Guilds, "GuildSettings").Watch(settings =>
        {
            var running = (seasonId, challengeId);
            LoadChallengeInfo(settings);
            if (running != (seasonId, challengeId))
            {
                GuildsLoader.NewChallengeStarted();
            }

            GuildPopUpManager.instance?.UpdateChallengeInfo();
            BaseScene.Instance?.GetActivePopupOfType<GuildChallengeDifficultySelectionPopup>()?.UpdateVisuals();
            loaded.TrySetResult();
        });
        return loaded.Task;
    }

    public static void Dispose() => listener?.Dispose();

    public static ChallengeDifficultyStats? GetDifficultyStats(Guild.ChallengeDifficulty difficulty) => difficulty switch
    {
        Guild.ChallengeDifficulty.notSelected => notSelected,
        Guild.ChallengeDifficulty.easy => easy,
        Guild.ChallengeDifficulty.normal => normal,
        Guild.ChallengeDifficulty.hard => hard,
        _ => null,
    };

    /// <summary>The key of the running challenge's node.</summary>
    public static string GetChallengeID() => KeyOf(seasonId, challengeId);

    /// <summary>The key of the challenge that ran at a server time: this one, or else the one before.</summary>
    public static string ChallengeAt(long time) => time >= lastChallengeTimer ? GetChallengeID()
        : challengeId > 0 ? KeyOf(seasonId, challengeId - 1)
        : KeyOf(seasonId - 1, Guild.ChallengesPerSeason - 1);

    private static string KeyOf(int season, int challenge) => FormattableString.Invariant($"challenge{season}{challenge}");

    private static void LoadChallengeInfo(DataSnapshot settings)
    {
        if (!settings.Exists)
        {
            return;
        }

        lastChallengeTimer = settings.Child("CurrentChallenge/timestamp").AsLong();
        (seasonId, challengeId) = (Number("CurrentChallenge/seasonId"), Number("CurrentChallenge/challengeId"));
        (easy, normal, hard) = (Stars("easy"), Stars("normal"), Stars("hard"));
        hardCities = new(Number("hard/neededCities"), Number("hard/maximumCities"));
        (currentCityID1, currentCityID2) = (Number("Cities/city0"), Number("Cities/city1"));
        Log.Info(FormattableString.Invariant($"CityID  {currentCityID1}   {currentCityID2}"));
        timeToNextChallenge = Number("ChallengeTimer");

        int Number(string path) => settings.Child(path).AsInt();

        ChallengeDifficultyStats Stars(string difficulty) => new(Number(difficulty + "/needed"), Number(difficulty + "/maximum"));
    }
}
