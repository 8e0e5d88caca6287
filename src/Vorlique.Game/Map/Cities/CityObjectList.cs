using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Map;

/// <summary>The cities in the order in which they unlock. A new player starts in the first.</summary>
public sealed class CityObjectList(IEnumerable<CityObject> cities) : ReferenceList<CityObject>(cities)
{
    private const string File = "map/cities.json";

    public static CityObjectList All { get; private set; } = new([]);

    public CityObject? FindCityFromCompetition(CompetitionObject competition) => Find(city => city.AllCityCompetitions.Contains(competition));

    /// <summary>The clothing prizes of the cities that are still locked, which the wardrobe keeps out of sight.</summary>
    public HashSet<ClothingObject> FindClothesFromLockedCompetitions() =>
    [
        .. this.Where(city => city.Locked)
            .SelectMany(city => city.AllCityCompetitions)
            .SelectMany(competition => competition.Rewards)
            .Select(reward => reward.RewardedObject)
            .OfType<ClothingObject>(),
    ];

    internal static void Read() => All = new(new ContentPlace(File).Each(Content.Read<CityRecord[]>(File)).Select((entry, index) => new CityObject
    {
        Id = entry.Place.Id(entry.Record.Id),
        ServerID = entry.Record.ServerID,
        Name = entry.Record.Name,
        IconPath = entry.Place.Picture(entry.Record.Icon, "icon"),
        Index = index,
    }));

    private sealed record CityRecord(int Id, int ServerID, string Name, string? Icon = null);
}
