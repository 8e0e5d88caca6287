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
    /// <summary>
    /// What the look that the player is dressing is for, when that is not a duel against a random opponent. It stays so, wherever she
    /// looks in between, until she begins to dress for something else.
    /// </summary>
    public static IFriendEntry? FriendDuel { get; set; }

    public static void Cleanup() => FriendDuel = null;

    /// <summary>The player as a competitor in that look.</summary>
    public static CompetitionUserData GetUserDataFromLoadout(LoadoutObject look) =>
        new(MultiplayerController.LocalUserUID, PlayerUsername.Username, look.Loadout.ToIds(), 0);
}
