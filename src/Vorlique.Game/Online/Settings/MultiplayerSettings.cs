/*
 * Serves the operators' values from one held data object, which the static properties read and
 * write. RemoteSettings hands each snapshot it hears to Setup, which swaps the whole object, marks
 * the values as loaded and then announces the change. Until the first Setup the properties answer
 * from a starting object, so callers that need the database's values must check Loaded or wait for
 * the announcement. BuildOutdated compares the build's constant with the demanded version, and
 * RemoteSettings uses it to decide on UpdateGamePopup.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Online;

/// <summary>The values with which operators tune the running game, as last heard from the database.</summary>
public static class MultiplayerSettings
{
    /// <summary>The settings version of this build; a database that demands a higher one asks the player to update.</summary>
    public const int BuildSettingsDescriptionID = 25;

    public const int CompetitionEntriesToShowPerCompetition = 10;
    public const int MaximumTrendingUsersInLikesTrendingList = 10;
    public const long CompetitionRecentlyWinningLooksListRefreshCooldown = 600_000;

    /// <summary>
    /// The three limits given here hold only until the first Setup. They are not merged into a
    /// received object: a node without maxChat gives 0 from then on, not 100.
    /// </summary>
    private static MultiplayerSettingsData values = new() { maxChat = 100, maxFriends = 10, maxBlocked = 50 };

    /// <summary>Whether an answer of the database has been applied.</summary>
    public static bool Loaded { get; private set; }

    /// <summary>
    /// The comparison is strict: a demand of 25 leaves this build current, and 26 makes it
    /// outdated. Before any answer the demanded version is 0, so the result is false.
    /// </summary>
    public static bool BuildOutdated => BuildSettingsDescriptionID < SettingsDescriptionID;

    public static long VoteCooldownInMiliseconds { get => values.vcd; set => values.vcd = value; }
    public static int CompetitionEntriesToLoadPerCompetition { get => values.vd; set => values.vd = value; }
    public static int SettingsDescriptionID { get => values.av; set => values.av = value; }
    public static bool DownloadStoredCompetitions { get => values.dsc; set => values.dsc = value; }
    public static int InitialCoins { get => values.initC; set => values.initC = value; }
    public static int InitialBucks { get => values.initD; set => values.initD = value; }
    public static int InitialTokens { get => values.initT; set => values.initT = value; }
    public static int InitialCherries { get => values.initCherries; set => values.initCherries = value; }
    public static int TutorialCoinsThreshold { get => values.tutCoinsTr; set => values.tutCoinsTr = value; }
    public static bool SendVotesForEndedCompetitions { get => values.sndEnd; set => values.sndEnd = value; }
    public static int MaxNumberOfPlayersInChat { get => values.maxChat; set => values.maxChat = value; }
    public static int MaxNumberOfFriends { get => values.maxFriends; set => values.maxFriends = value; }
    public static int MaxNumberOfBlockedPlayers { get => values.maxBlocked; set => values.maxBlocked = value; }
    public static int AdsForBuck { get => values.adsForBuck; set => values.adsForBuck = value; }
    public static bool InterstitialAdsEnabledForPurchasers { get => values.intAdsForP; set => values.intAdsForP = value; }
    public static bool ClubsEnabled { get => values.clubsEnabled; set => values.clubsEnabled = value; }

    /// <summary>
    /// Reading copies the list, so adding to the result changes no setting, though the batch
    /// objects in it are shared. Writing keeps the caller's own list.
    /// </summary>
    public static List<BatchIDAndStatus> NewArrivalBatchInfo { get => [.. values.NABatchInfo]; set => values.NABatchInfo = value; }
    public static List<AdLocation> EnabledAdLocations { get => [.. values.enabledAdLocations]; set => values.enabledAdLocations = value; }

    /// <summary>This game's page in the app store; null without a store.</summary>
    public static string? GooglePlayStoreLink =>
        GameHost.Current.StoreAddress is { } store ? $"{store}/store/apps/details?id={PublisherSettings.BundleId}" : null;

    public static bool IsAdLocationEnabled(AdLocation location) => values.enabledAdLocations.Contains(location);

    /// <summary>
    /// Hands over the constant of this build at once, before returning, and not the version that
    /// the database demands.
    /// </summary>
    public static void GetSettingsDescriptionID(Action<int>? callback) => callback?.Invoke(BuildSettingsDescriptionID);

    /// <summary>Replaces every value with those of <paramref name="data"/> and announces the change.</summary>
    public static void Setup(MultiplayerSettingsData? data)
    {
        // A missing value keeps the earlier settings, leaves Loaded as it was and announces
        // nothing.
        if (data is null)
        {
            return;
        }
        // Both assignments come before the announcement, so that listeners already read the new
        // values. Anything written through the property setters since the last call is lost with
        // the old object.
        values = data;
        Loaded = true;
        EventManager.MultiplayerSettingsUpdated();
    }
}
