using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Social;

/// <summary>Registers friends and chat.</summary>
public static class SocialFeature
{
    public static void Register(GameSetup setup)
    {
        setup.OnSessionStart(OnlineModule.PlayerFriends, PlayerFriends.Initialize);
        setup.OnCleanup(CleanupStep.PlayerFriends, PlayerFriends.Dispose);
    }
}
