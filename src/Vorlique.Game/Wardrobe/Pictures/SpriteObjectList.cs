/*
 * Looks pictures up by id and falls back to the first one when the id is unknown.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class SpriteObjectList(IEnumerable<SpriteObject> pictures) : ReferenceList<SpriteObject>(pictures)
{
    public Picture? GetSpriteByID(int spriteID) => (Find(picture => picture.Id == spriteID) ?? Get(0))?.Sprite;
}
