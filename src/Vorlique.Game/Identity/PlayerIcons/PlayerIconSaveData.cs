using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

public class PlayerIconSaveData : SaveData
{
    public int iconID;
    public bool registered;

    /// <summary>An older game has yet to send this choice.</summary>
    public bool unsent;
}
