using Vorlique.Game.Competition;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>Dresses without a thought: for each requirement, the first tile that the picker shows. Inside the game only.</summary>
internal static class FirstTiles
{
    private const int TutorialCities = 3;

    /// <summary>The ids of that look for each competition after the tutorial's cities.</summary>
    public static List<(int ServerId, int[] Ids)> Looks()
    {
        var tiles = PickerStock.Arrange(Catalogue.Clothes, playerLevel: 1, hidden: new HashSet<ClothingObject>())
            .FindAll(item => Catalogue.RemovableTypes.Contains(item.ExternalType));
        var competitions = CityObjectList.All.Skip(TutorialCities).SelectMany(city => city.Competitions);
        return [.. competitions.Select(each => (each.ServerID, Look(each)))];

        int[] Look(CompetitionObject competition)
        {
            List<ClothingObject> worn = [];
            foreach (var requirement in competition.RequirementsHardHolders)
            {
                if (!worn.Exists(item => Outfitter.Meets(item, requirement)))
                {
                    worn.Add(tiles.First(tile => Outfitter.Meets(tile, requirement) && Outfitter.GoesOver(worn, tile)));
                }
            }

            return [.. worn.Select(item => item.Id)];
        }
    }
}
