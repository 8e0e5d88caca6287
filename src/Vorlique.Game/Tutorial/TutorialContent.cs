using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Tutorial;

/// <summary>The items that the first play offers.</summary>
/// <param name="TutorialClothes">The skins and hairstyles to choose from.</param>
/// <param name="SuggestedLooks">By competition, a cheap look that does well there.</param>
internal sealed record TutorialContent(int[] TutorialClothes, Dictionary<int, int[]> SuggestedLooks)
{
    private const string File = "tutorial.json";

    public static List<ClothingObject> SkinsAndHair() => Items(Content.Read<TutorialContent>(File).TutorialClothes, "tutorialClothes");

    public static List<ClothingObject> LookFor(int competitionId) =>
        Items(Content.Read<TutorialContent>(File).SuggestedLooks.GetValueOrDefault(competitionId, []), "suggestedLooks");

    private static List<ClothingObject> Items(int[] ids, string field) => [.. ids.Select(id => Catalogue.RequireClothing(id, File, field))];
}
