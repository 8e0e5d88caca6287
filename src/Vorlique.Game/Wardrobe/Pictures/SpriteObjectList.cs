using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class SpriteObjectList(IEnumerable<SpriteObject> pictures) : ReferenceList<SpriteObject>(pictures)
{
    /// <summary>The picture with that id; the first of the list stands in for any other id.</summary>
    public Picture? GetSpriteByID(int spriteID) => (Find(picture => picture.Id == spriteID) ?? Get(0))?.Sprite;
}
