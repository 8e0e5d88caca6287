using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

public class PlayerIconSaveData : SaveData
{
    public int iconID;
    public bool registered;

    /// <summary>The server has not confirmed this choice yet, so its own is older.</summary>
    public bool unsent;
}
