/*
 * Groups backgrounds under the shared category type; both its count and whether there is anything
 * to view follow from one list.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>A set of backgrounds.</summary>
public sealed class BackgroundCategoryObject : CategoryObject
{
    public IReadOnlyList<BackgroundObject> Backgrounds { get; init; } = [];

    public override int Count => Backgrounds.Count;

    public bool Contains(BackgroundObject background) => Backgrounds.Contains(background);

    public override bool HasViewableContent() => Count > 0;
}
