using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

public class CompetitionPlayerChallengesSaveData : SaveData
{
    public List<CachedChallengeData> cachedSentChallenges = [];
}

/// <summary>A challenge that the player has sent and paid for.</summary>
public class CachedChallengeData
{
    /// <summary>The friend who is to answer.</summary>
    public string playerUID = "";

    /// <summary>The competition's server id.</summary>
    public int competitionID;

    public FriendUserDataSettings settings = new();
}
