namespace Vorlique.Game.Wardrobe;

/// <summary>A hand-picked set of items, and the tag they carry while their competition is the current one.</summary>
public sealed record ClothingObjectsAndRequirementFilter(Filter Requirement, IReadOnlyList<ClothingObject> Clothes);
