using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

public class PlayerIconSaveData : SaveData
{
    public int iconID;
    public bool registered;
}
