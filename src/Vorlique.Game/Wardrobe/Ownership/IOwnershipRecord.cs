using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public interface IOwnershipRecord
{
    bool IsBought { get; set; }
}
