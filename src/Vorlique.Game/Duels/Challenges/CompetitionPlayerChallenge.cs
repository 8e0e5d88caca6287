using Vorlique.Game.Competition;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

/// <summary>A challenge that the player has received. A friend has at most one open in each competition.</summary>
public sealed record CompetitionPlayerChallenge(int CompetitionServerID, FriendUserData UserData)
{
    /// <summary>Null for one that this build does not have.</summary>
    public CompetitionObject? Competition => CompetitionPlayerChallenges.FindCompetition(CompetitionServerID);

    public bool Equals(CompetitionPlayerChallenge? other) => other is not null && Is(other.UserData.UID, other.CompetitionServerID);

    public override int GetHashCode() => HashCode.Combine(CompetitionServerID, UserData.UID);

    public bool Is(string challengerUID, int competitionServerID) =>
        (UserData.UID, CompetitionServerID) == (challengerUID, competitionServerID);
}
