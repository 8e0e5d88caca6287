using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Rankings;

public sealed class MultiplayerLeaderboardsSaveData : SaveData
{
    /// <summary>The boards in whose top rows the player was last seen.</summary>
    public List<LeaderboardDuration> previouslyRecordedInTheseLeaderboards = [];
}
