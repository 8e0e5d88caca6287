using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

public class CompetitionPlayerChallengesSaveData : SaveData
{
    public List<CachedChallengeData> cachedSentChallenges = [];

    /// <summary>What is owed for challenges that ended without a duel, until the player has taken it.</summary>
    public List<UnconfirmedRefund> dueRefunds = [];
}

/// <summary>A challenge between the player and a friend, under the challenger's buffs.</summary>
public class CachedChallengeData
{
    /// <summary>The friend.</summary>
    public string playerUID = "";

    /// <summary>The competition's server id.</summary>
    public int competitionID;

    public FriendUserDataSettings settings = new();

    public bool Is(string friendUID, int competitionServerID) => (playerUID, competitionID) == (friendUID, competitionServerID);
}

public class UnconfirmedRefund : CachedChallengeData
{
    /// <summary>The key of the record that tells of the decline; empty if the challenge ended with the friendship.</summary>
    public string key = "";
}
