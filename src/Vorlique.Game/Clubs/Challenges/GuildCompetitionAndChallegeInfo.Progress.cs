using Vorlique.Game.Competition;
using Vorlique.Game.Map;
using Vorlique.Game.Online;

namespace Vorlique.Game.Clubs;

public static partial class GuildCompetitionAndChallegeInfo
{
    public const float PROGRESS_FIRST_REWARD = 0.4f;
    public const float PROGRESS_SECOND_REWARD = 0.8f;
    public const float PROGRESS_THIRD_REWARD = 1.0f;

    internal const string ADD_STARS_KEYWORD = "AddStars";
    internal const string ADD_CITY_KEYWORD = "AddCity";

    /// <summary>A prize of her club waits for the player.</summary>
    public static bool unclaimedReward { get; private set; }

    /// <summary>Those of the challenge's two cities that this version of the game has.</summary>
    public static IEnumerable<CityObject> Cities => new[] { currentCityID1, currentCityID2 }.Select(FindCity).OfType<CityObject>();

    public static string GetCityName(int serverID) => FindCity(serverID)?.Name ?? "a new city";

    public static void CheckIfThereIsUnclaimedReward() =>
        unclaimedReward = GuildsLoader.playerGuild is { } guild && SeasonPrize.NoteWaiting(guild);

    /// <summary>Adds a result to the player's share of her club's running challenge.</summary>
    /// <param name="cityID">The server id of the city that holds the competition.</param>
    public static void CompetitionCompleted(int starsGot, int? cityID)
    {
        UncountedShare[] shares = [ShareOf(ADD_STARS_KEYWORD, starsGot), ShareOf(ADD_CITY_KEYWORD, 1)];
        Outbox.Add(shares.Where(share => !GuildsLoader.KnowsClub || share.TryAssign(GetChallengeID())));

        UncountedShare ShareOf(string command, int amount) =>
            new() { command = command, amount = amount, city = cityID ?? -1, wonAt = MultiplayerController.ServerTime };
    }

    internal static bool IsCityOfChallenge(int serverID) => serverID == currentCityID1 || serverID == currentCityID2;

    internal static void OnCompetitionCompleted(CompetitionCompletedEventArgs result) =>
        CompetitionCompleted((int)result.StarsReceived, CityObjectList.All.FindCityFromCompetition(result.CompetitionObject)?.ServerID);

    private static CityObject? FindCity(int serverID) => CityObjectList.All.Find(city => city.ServerID == serverID);
}
