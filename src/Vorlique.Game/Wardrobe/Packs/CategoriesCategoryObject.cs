/*
 * Answers for the shelf by asking the packs on it, so its count and viewable state follow theirs.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>A category of categories: the shelf that holds all packs.</summary>
public sealed class CategoriesCategoryObject : CategoryObject
{
    public IReadOnlyList<CategoryObject> Categories { get; init; } = [];

    public override int Count => Categories.Count;

    public CategoryObject? Find(Func<CategoryObject, bool> predicate) => Categories.FirstOrDefault(predicate);

    public override bool HasViewableContent() => Categories.Any(category => category.HasViewableContent());

    /// <summary>
    /// A pack without viewable content is left out even if never opened, so it cannot raise a count
    /// that the player has no way to clear.
    /// </summary>
    public int NonViewedCategoryCount() => Categories.Count(category => category.HasViewableContent() && category.ViewedTimes == 0);
}
