using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Social;

public class PlayerIconSaveData : SaveData
{
    public int iconID;
    public bool registered;
}
