/*
 * Keeps the accepted types of one requirement entry, where a single match is enough.
 * RequirementsHelper also uses this class to describe the type of a worn item, and IsSubSetOf
 * compares the two.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>Asks that an item be of one of these types.</summary>
public sealed class RequirementClothingTypes(params IEnumerable<ClothingType> startingTypes) : RequirementBase
{
    private List<ClothingType> clothingTypes = [.. startingTypes];

    public IReadOnlyList<ClothingType> ClothingTypes => clothingTypes;

    public int RequirementsCount() => clothingTypes.Count;

    /// <summary>
    /// Builds a new list instead of changing the old one, so a list handed out earlier stays as it
    /// was. Union keeps a repeated type from appearing twice.
    /// </summary>
    public void AddRequirement(ClothingType type) => clothingTypes = [.. clothingTypes.Union([type])];

    public bool HasClothingType(ClothingType type) => clothingTypes.Contains(type);

    public bool HasAtLeastOneClothingType(IEnumerable<ClothingType> types) => types.Any(HasClothingType);

    public bool HasAllClothingType(IEnumerable<ClothingType> types) => types.All(HasClothingType);

    public ClothingType GetClothingType() => clothingTypes.FirstOrDefault(ClothingType.None);

    /// <summary>
    /// Top and Dress are met by an item of type Dress. An empty list is met by nothing, since no
    /// type can match.
    /// </summary>
    public bool IsSubSetOf(RequirementsHolder holder) =>
        holder.RequirementsList.OfType<RequirementClothingTypes>().Any(entry => entry.HasAtLeastOneClothingType(clothingTypes));

    public string GetCsvString() => string.Join(", ", clothingTypes);

    public string GetBeautifulCsvString() => GetCsvString();
}
