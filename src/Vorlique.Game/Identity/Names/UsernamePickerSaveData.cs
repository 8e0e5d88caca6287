using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Identity;

public class UsernamePickerSaveData : SaveData
{
    public string username = BarebonesPlayerProfile.DefaultUsername;

    /// <summary>The player has confirmed a name.</summary>
    public bool registered;

    /// <summary>An older game has yet to send this choice.</summary>
    public bool unsent;
}
