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
        new(Filter.ExclusiveJudgesLove, ClothingObjectFilterHelper.GenerateClothingObjectsFromFilters(
            Catalogue.Clothes.Where(item => item.Taste?.IsForeignTo(competition.Taste) != true),
            competition.JuryLikes.Except(ClothingObjectFilterHelper.ColorFilterList))),
    ];
}
