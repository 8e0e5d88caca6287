using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

public class CompetitionPlayerChallengesSaveData : SaveData
{
    public List<CachedChallengeData> cachedSentChallenges = [];
    public List<CachedChallengeData> unconfirmedSends = [];
    public List<UnconfirmedAcceptance> unconfirmedAcceptances = [];
    public List<UnconfirmedRefund> unconfirmedRefunds = [];

    /// <summary>What is owed for challenges that ended without a duel, until the player has taken it.</summary>
    public List<UnconfirmedRefund> dueRefunds = [];

    /// <summary>Duels that the player is done with, and whose marker may still be on the backend.</summary>
    public List<CachedChallengeData> unconfirmedEndings = [];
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

    public virtual bool Replaces(CachedChallengeData earlier) => earlier.Is(playerUID, competitionID);
}

public class UnconfirmedAcceptance : CachedChallengeData
{
    /// <summary>The server time at which the player first accepted. Any of her tries may be the one that arrived.</summary>
    public long time;
}

public class UnconfirmedRefund : CachedChallengeData
{
    /// <summary>The key of the record that tells of the decline; empty if the challenge ended with the friendship.</summary>
    public string key = "";

    public override bool Replaces(CachedChallengeData earlier) => base.Replaces(earlier) && ((UnconfirmedRefund)earlier).key == key;
}
