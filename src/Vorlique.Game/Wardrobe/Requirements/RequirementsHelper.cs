using Vorlique.Game.Competition;

namespace Vorlique.Game.Wardrobe;

/// <summary>Checks looks against requirements. Each worn item is described as a holder of its own type and tags.</summary>
public static class RequirementsHelper
{
    /// <summary>The labels of the requirement lines; a competition has at most this many hard requirements.</summary>
    public static IReadOnlyList<string> REQUIREMENT_NAMES { get; } =
        ["1st Requirement", "2nd Requirement", "3rd Requirement", "4th Requirement", "5th Requirement"];

    /// <summary>Whether the look being dressed may be entered.</summary>
    public static bool HardRequirementsMetForCompetition(CompetitionObject competition) =>
        AllMet(competition.RequirementsHardHolders, (LoadoutObject.Current ?? Catalogue.PlayerLook).Loadout);

    public static bool AllMet(IEnumerable<RequirementsHolder> requirements, Loadout loadout)
    {
        var items = new List<RequirementsHolder>();
        PopulateClothingRequirementsHoldersFromLoadout(items, loadout);
        var garments = items.FindAll(item => Catalogue.Garments.HasClothingType(FindClothingType(item)));
        return requirements.All(requirement => RequirementMet(requirement, AsksForGarment(requirement) ? garments : items));
    }

    public static void PopulateClothingRequirementsHoldersFromLoadout(List<RequirementsHolder> holders, Loadout loadout)
    {
        holders.Clear();
        holders.AddRange(loadout.Clothes.Select(item => GenerateRequirementsHolder(item.AllFilters, item.ExternalType)));
    }

    public static RequirementsHolder GenerateRequirementsHolder(IEnumerable<Filter> filters, ClothingType type)
    {
        var types = new RequirementClothingTypes(type == ClothingType.None ? [] : [type]);
        var holder = new RequirementsHolder(types, new RequirementFilters(filters.Distinct()));
        holder.TryRemoveEmptyNullEntries();
        return holder;
    }

    public static bool RequirementMet(RequirementsHolder requirement, IEnumerable<RequirementsHolder> items) =>
        items.Any(item => Contains(item, requirement));

    public static bool Contains(RequirementsHolder item, RequirementsHolder requirement) =>
        requirement.RequirementsList.All(entry => entry.IsSubSetOf(item));

    public static List<Filter> FindFilters(RequirementsHolder requirement) =>
        [.. requirement.RequirementsList.OfType<RequirementFilters>().SelectMany(entry => entry.Filters).Distinct()];

    /// <summary>"Something black" is a thing to put on. Her skin, hair and make-up count only where their type is named.</summary>
    public static bool AsksForGarment(RequirementsHolder requirement) =>
        FindClothingType(requirement) == ClothingType.None
        && FindFilters(requirement).Exists(ClothingObjectFilterHelper.ColorFilterList.Contains);

    public static ClothingType FindClothingType(RequirementsHolder requirement) =>
        requirement.RequirementsList.OfType<RequirementClothingTypes>().FirstOrDefault()?.GetClothingType() ?? ClothingType.None;
}
