/*
 * Turns the city records of the content file into CityObject instances, in file order, and checks
 * them on the way. Read takes the records one by one, has ReadCity build each city and its
 * optional gift, and finally compares the start of the list with the tutorial's route.
 * CityObjectList.Read publishes the result as the game's list of cities.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Map;

/// <summary>Reads and checks <c>content/map/cities.json</c>.</summary>
internal static class CitiesReader
{
    private const string File = "map/cities.json";

    /// <summary>
    /// Stands in for a record that gives no pin.
    /// </summary>
    private static readonly Vector2 UsualPin = new(0, 44);

    public static List<CityObject> Read()
    {
        var cities = new List<CityObject>();
        var file = new ContentPlace(File);
        foreach (var (record, place) in file.Each(Content.Read<CityRecord[]>(File)))
        {
            place.Require(record.Id >= 1, "id", "a city's id is 1 or more");
            place.Require(!cities.Exists(city => city.Name == record.Name), "name", "two cities cannot share a name");
            // The count before adding is the city's index: the first record gets 0, which makes it
            // the starting city and the only one that is not locked at first.
            cities.Add(ReadCity(record, place, cities.Count));
        }

        var first = TutorialState.TutorialCityTravelSequence;
        // Order counts as well as presence. A file with fewer cities than the tutorial visits
        // fails too, as the sequences then differ in length.
        var beginsWithTutorial = cities.Take(first.Length).Select(city => city.Name).SequenceEqual(first);
        file.Require(beginsWithTutorial, "name", $"the list must begin with {string.Join(", ", first)}");
        return cities;
    }

    private static CityObject ReadCity(CityRecord record, ContentPlace place, int index)
    {
        var city = new CityObject
        {
            Id = place.Id(record.Id),
            ServerID = record.ServerID,
            Name = record.Name,
            Index = index,
            IconPath = place.Picture(record.Icon, "icon"),
            Position = Atlas.Project(record.Latitude, record.Longitude),
            Pin = record.Pin ?? UsualPin,
        };
        place.Require(Atlas.Extent.Contains(city.Position), "latitude", "the place is not on the map");
        if (record.Gift is { } gift)
        {
            // Called for its check alone: the gift keeps the bare box name, not the path.
            place.Picture($"economy/boxes/{gift.Box}", "gift.box");
            var rewards = gift.Rewards.Select(each => new CompetitionReward(each.Key, each.Value)).ToList();
            place.Require(rewards.All(each => each.Pays), "gift.rewards", "a gift holds currencies");
            city.Gift = new(city, gift.Box, gift.Offset, rewards);
        }

        return city;
    }

    private sealed record CityRecord(
        int Id,
        int ServerID,
        string Name,
        string Icon,
        float Latitude,
        float Longitude,
        Vector2? Pin = null,
        GiftRecord? Gift = null);

    private sealed record GiftRecord(string Box, Vector2 Offset, Dictionary<RewardType, int> Rewards);
}
