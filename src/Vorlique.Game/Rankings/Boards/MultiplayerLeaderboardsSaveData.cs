using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Rankings;

public sealed class MultiplayerLeaderboardsSaveData : SaveData
{
    /// <summary>The boards in whose top rows the player was last seen.</summary>
    public List<LeaderboardDuration> previouslyRecordedInTheseLeaderboards = [];

    /// <summary>The days, weeks and months of which the player has yet to see that she is among their top rows.</summary>
    public List<string> periodsToTellOf = [];
}
