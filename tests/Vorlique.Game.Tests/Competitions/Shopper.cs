using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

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
        MeetRequirements(_ => 0);
        return Ids();
    }

    /// <summary>What is required and the rest of an outfit with three accessories, each with a tag of the theme if possible.</summary>
    public int[] FittingAndComplete()
    {
        MeetRequirements(InTheme);
        foreach (var type in (ClothingType[])[Top, Skirt, Shoes, Purse, Earrings, Necklace])
        {
            if (outfit[type] is null)
            {
                Wear(Catalogue.ClothesOf(type), InTheme);
            }
        }

        return Ids();
    }

    private static bool Meets(ClothingObject item, RequirementsHolder requirement) =>
        RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, [item]));

    private int InTheme(ClothingObject item) => competition.RequirementsSoftHolders.Any(tag => Meets(item, tag)) ? 1 : 0;

    private void MeetRequirements(Func<ClothingObject, int> liking)
    {
        foreach (var requirement in competition.RequirementsHardHolders)
        {
            if (!outfit.GetDistinctClothes().Exists(item => Meets(item, requirement)))
            {
                Wear(Catalogue.Clothes.Where(item => !item.IsAlternative && Meets(item, requirement)), liking);
            }
        }
    }

    private void Wear(IEnumerable<ClothingObject> choice, Func<ClothingObject, int> liking) =>
        outfit.AddClothingObject(choice.Where(item => !item.IsEmpty).MaxBy(item => liking(item) + random.NextDouble())!);

    private int[] Ids() => [.. new Loadout(Catalogue.InitialBackground, outfit.GetDistinctClothes()).ToIds()];
}
