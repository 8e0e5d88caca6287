using Vorlique.Game.Core;
using Vorlique.Game.Setup;

namespace Vorlique.Game.Social;

/// <summary>Registers the player's identity.</summary>
public static class SocialFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<UsernamePickerSaveData>();
        SaveRecords.Allow<PlayerIconSaveData>();
    }
}
