using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Tests.Competition;

/// <summary>Dresses for a competition as people do, by chance and with no eye for colour. Inside the game only.</summary>
internal sealed class Shopper(CompetitionObject competition, int seed)
{
    private readonly Random random = new(seed);
    private readonly Outfit outfit = new();

    /// <summary>The starting look, changed only as far as the requirements demand.</summary>
    public int[] BareMinimum()
    {
        Catalogue.PlayerLook.Loadout.Clothes.ForEach(item => outfit.AddClothingObject(item));
        MeetRequirements();
        return Ids();
    }

    private static bool Meets(ClothingObject item, RequirementsHolder requirement) =>
        RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, [item]));

    private void MeetRequirements()
    {
        foreach (var requirement in competition.RequirementsHardHolders)
        {
            if (!outfit.GetDistinctClothes().Exists(item => Meets(item, requirement)))
            {
                Wear(Catalogue.Clothes.Where(item => !item.IsAlternative && Meets(item, requirement)));
            }
        }
    }

    private void Wear(IEnumerable<ClothingObject> choice) =>
        outfit.AddClothingObject(choice.Where(item => !item.IsEmpty).MaxBy(_ => random.NextDouble())!);

    private int[] Ids() => [.. new Loadout(Catalogue.InitialBackground, outfit.GetDistinctClothes()).ToIds()];
}
