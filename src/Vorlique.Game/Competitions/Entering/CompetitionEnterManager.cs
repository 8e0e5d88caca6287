using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

public static class CompetitionEnterManager
{
    /// <summary>The player as a competitor in that look.</summary>
    public static CompetitionUserData GetUserDataFromLoadout(LoadoutObject look) =>
        new(MultiplayerController.LocalUserUID, PlayerUsername.Username, look.Loadout.ToIds(), 0);
}
