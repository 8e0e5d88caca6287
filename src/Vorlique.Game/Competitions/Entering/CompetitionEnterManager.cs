using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>Takes a finished look to a duel with a friend.</summary>
public interface IFriendEntry
{
    bool IsFree { get; }

    /// <summary>Fit to stand in a sentence.</summary>
    string FriendName { get; }

    /// <summary>Why the two can have no such duel now, as a whole sentence; null while they can.</summary>
    string? ObstacleIn(CompetitionObject competition);

    void Submit(CompetitionObject competition, LoadoutObject look);
}

public static class CompetitionEnterManager
{
    /// <summary>What the look that the player is dressing is for, when that is not a duel against a random opponent.</summary>
    public static IFriendEntry? FriendDuel { get; set; }

    public static void Cleanup() => FriendDuel = null;

    /// <summary>Entering ends with any scene but its own two, however the player leaves.</summary>
    internal static void OnBeginLoadScene(string sceneName)
    {
        if (sceneName is not (SceneNames.DRESSUP_SCENE_NAME or SceneNames.COMPETITIONENTER_SCENE_NAME))
        {
            Cleanup();
        }
    }

    /// <summary>The player as a competitor in that look.</summary>
    public static CompetitionUserData GetUserDataFromLoadout(LoadoutObject look) =>
        new(MultiplayerController.LocalUserUID, PlayerUsername.Username, look.Loadout.ToIds(), 0);
}
