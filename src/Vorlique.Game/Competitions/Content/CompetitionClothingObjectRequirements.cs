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

    public IReadOnlyList<ClothingObjectsAndRequirementFilter> SetsOf(CompetitionObject? competition) =>
        Find(sets => sets.Competition == competition)?.Requirements ?? [];
}
