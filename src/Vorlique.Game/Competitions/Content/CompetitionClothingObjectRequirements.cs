using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The hand-picked sets of items that a competition's requirements can name.</summary>
public sealed record CompetitionClothingObjectRequirements(
    CompetitionObject Competition,
    IReadOnlyList<ClothingObjectsAndRequirementFilter> Requirements);

public sealed class CompetitionClothingObjectRequirementsList : ReferenceList<CompetitionClothingObjectRequirements>
{
    public static CompetitionClothingObjectRequirementsList All { get; internal set; } = [];

    /// <summary>With what the judges love. Its colors she finds by eye.</summary>
    public IEnumerable<ClothingObjectsAndRequirementFilter> SetsOf(CompetitionObject? competition) => competition is null ? [] :
    [
        .. Find(sets => sets.Competition == competition)?.Requirements ?? [],
        new(Filter.ExclusiveJudgesLove, [.. Catalogue.Clothes.GroupBy(item => item.ExternalType).SelectMany(clothes => LovedOf(clothes, competition))]),
    ];

    /// <summary>Where nothing of a type has all that they love, the style alone will do.</summary>
    private static IEnumerable<ClothingObject> LovedOf(IEnumerable<ClothingObject> clothes, CompetitionObject competition)
    {
        var allowsBlack = competition.Taste?.Daytime != true || competition.RequirementsSoftHolders
            .Concat(competition.RequirementsHardHolders)
            .Any(holder => RequirementsHelper.FindFilters(holder).Contains(Filter.ColorBlack));
        var fitting = clothes
            .Where(item => competition.Taste is not { } taste || item.Taste?.Suits(taste) != false)
            .Where(item => allowsBlack || item.ExternalType == ClothingType.Glasses
                || !item.HasAtLeastOneFilter([Filter.ColorBlack, Filter.ColorGray]))
            .ToList();
        var likes = competition.JuryLikes.Except(ClothingObjectFilterHelper.ColorFilterList).ToList();
        var styles = likes.Intersect(Catalogue.FilterGroups[FilterGroup.Taste]);
        return ((IEnumerable<Filter>[])[likes, styles])
            .Select(wanted => ClothingObjectFilterHelper.GenerateClothingObjectsFromFilters(fitting, wanted))
            .FirstOrDefault(loved => loved is not [], []);
    }
}
