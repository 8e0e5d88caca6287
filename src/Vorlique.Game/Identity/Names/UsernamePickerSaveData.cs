using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Identity;

public class UsernamePickerSaveData : SaveData
{
    public string username = BarebonesPlayerProfile.DefaultUsername;

    /// <summary>The player has confirmed a name.</summary>
    public bool registered;

    /// <summary>The server has not confirmed this choice yet, so its own is older.</summary>
    public bool unsent;
}
