/*
 * Carries a received challenge through dressing as an IFriendEntry, says what stands in the way of
 * accepting it, and leads on to the scene where it is accepted.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Duels;

/// <summary>The player is dressing to answer a friend's challenge. She meets the friend's look before she commits hers.</summary>
public sealed record AcceptingChallenge(CompetitionPlayerChallenge AcceptedCompetitionPlayerChallenge) : IFriendEntry
{
    public bool IsFree => true;

    public string FriendName => FriendNames.Of(AcceptedCompetitionPlayerChallenge);

    /// <summary>
    /// Obstacles between the two players come first, because they give a more exact reason than a
    /// challenge that is merely gone.
    /// </summary>
    public string? ObstacleIn(CompetitionObject competition) =>
        ChallengeDialogs.ObstacleBetween(AcceptedCompetitionPlayerChallenge.UserData.UID, FriendName, competition)
        ?? (CompetitionPlayerChallenges.ChallengeExistsFromPlayer(competition, AcceptedCompetitionPlayerChallenge.UserData.UID)
            ? null
            : $"The challenge from {FriendName} is no longer open.");

    /// <summary>
    /// Nothing is accepted yet, and the look is not passed on: the next scene reads
    /// Catalogue.PlayerLook itself.
    /// </summary>
    public void Submit(CompetitionObject competition, LoadoutObject look) => Transition.LoadScene(SceneNames.COMPETITIONENTER_SCENE_NAME);
}
