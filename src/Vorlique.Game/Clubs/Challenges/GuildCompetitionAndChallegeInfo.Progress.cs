using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

public static partial class GuildCompetitionAndChallegeInfo
{
    public const float PROGRESS_FIRST_REWARD = 0.4f;
    public const float PROGRESS_SECOND_REWARD = 0.8f;
    public const float PROGRESS_THIRD_REWARD = 1.0f;

    private const string ADD_STARS_KEYWORD = "AddStars";
    private const string ADD_CITY_KEYWORD = "AddCity";

    /// <summary>A prize of her club waits for the player.</summary>
    public static bool unclaimedReward { get; private set; }

    /// <summary>Those of the challenge's two cities that this version of the game has.</summary>
    public static IEnumerable<CityObject> Cities => new[] { currentCityID1, currentCityID2 }.Select(FindCity).OfType<CityObject>();

    public static string GetCityName(int serverID) => FindCity(serverID)?.Name ?? "a new city";

    public static void CheckIfThereIsUnclaimedReward() =>
        unclaimedReward = GuildsLoader.playerGuild is { } guild && SeasonPrize.AllOf(guild).Any(prize => prize.IsCollectable);

    /// <summary>Adds a result to the player's share of her club's challenge. Nothing is retried.</summary>
    /// <param name="cityID">The server id of the city that holds the competition.</param>
    public static void CompetitionCompleted(int starsGot, int? cityID)
    {
        if (GuildsLoader.playerGuildName is not { Length: > 0 } club)
        {
            return;
        }

        var share = GuildsLoader.databaseChallengeReference.Child(GetChallengeID()).Child(club).Child(MultiplayerController.LocalUserUID);
        Send(share.Child(ADD_STARS_KEYWORD), starsGot).Forget();
        if (cityID == currentCityID1 || cityID == currentCityID2)
        {
            Send(share.Child(ADD_CITY_KEYWORD), 1).Forget();
        }
    }

    internal static void OnCompetitionCompleted(CompetitionCompletedEventArgs result) =>
        CompetitionCompleted((int)result.StarsReceived, CityObjectList.All.FindCityFromCompetition(result.CompetitionObject)?.ServerID);

    private static async Task Send(DatabaseReference leaf, int amount)
    {
        try
        {
            await leaf.SetAsync(amount);
        }
        catch (DatabaseException error)
        {
            error.Report();
        }
    }

    private static CityObject? FindCity(int serverID) => CityObjectList.All.Find(city => city.ServerID == serverID);
}
