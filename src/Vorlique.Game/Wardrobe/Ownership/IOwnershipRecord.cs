/*
 * Exposes only a settable bought flag, so ownership can change through this interface alone.
 */
namespace Vorlique.Game.Wardrobe;

public interface IOwnershipRecord
{
    bool IsBought { get; set; }
}
