using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Map;

/// <summary>The cities in the order in which they unlock. A new player starts in the first.</summary>
public sealed class CityObjectList(IEnumerable<CityObject> cities) : ReferenceList<CityObject>(cities)
{
    public static CityObjectList All { get; private set; } = new([]);

    public CityObject Start => this[0];

    public CityObject? MostProgressed => this.TakeWhile(city => !city.Locked).LastOrDefault();

    public CityObject this[int index] => Get(index) ?? throw new ArgumentOutOfRangeException(nameof(index));

    public CityObject? WithId(int id) => Find(city => city.Id == id);

    public CityObject Named(string name) => this.First(city => city.Name == name);

    public CityObject? FindCityFromCompetition(CompetitionObject competition) =>
        Find(city => city.AllCityCompetitions.Contains(competition));

    /// <summary>The clothing prizes of the cities that are still locked, which the wardrobe keeps out of sight.</summary>
    public HashSet<ClothingObject> FindClothesFromLockedCompetitions() =>
    [
        .. this.Where(city => city.Locked)
            .SelectMany(city => city.AllCityCompetitions)
            .SelectMany(competition => competition.Rewards)
            .Select(reward => reward.RewardedObject)
            .OfType<ClothingObject>(),
    ];

    internal static void Read() => All = new(CitiesReader.Read());
}
