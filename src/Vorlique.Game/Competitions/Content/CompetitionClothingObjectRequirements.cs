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

    /// <summary>With what the judges love.</summary>
    public IEnumerable<ClothingObjectsAndRequirementFilter> SetsOf(CompetitionObject? competition) => competition is null ? [] :
    [
        .. Find(sets => sets.Competition == competition)?.Requirements ?? [],
        new(Filter.ExclusiveJudgesLove, [.. LovedAt(competition)]),
    ];

    /// <summary>The very thing for it, or squarely made for it in a style that they name. Only denim, accessories and shoes come in any color.</summary>
    public static IEnumerable<ClothingObject> LovedAt(CompetitionObject competition)
    {
        var colors = competition.JuryLikes.Intersect(ClothingObjectFilterHelper.ColorFilterList).ToList();
        return Catalogue.Clothes
            .Where(item => competition.Favourites.Contains(item.SpineSkinTemplateName)
                || (competition.Taste is { } occasion && item.Taste?.IsLovedAt(occasion) == true))
            .Where(item => colors is [] || !JuryRemark.Garments.Contains(item.ExternalType)
                || item.HasAtLeastOneFilter([.. colors, Filter.MaterialDenim]));
    }
}
