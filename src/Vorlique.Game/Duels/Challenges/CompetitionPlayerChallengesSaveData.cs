using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

public class CompetitionPlayerChallengesSaveData : SaveData
{
    public List<CachedChallengeData> cachedSentChallenges = [];

    /// <summary>What is owed for challenges that ended without a duel, until the player has taken it.</summary>
    public List<UnconfirmedRefund> dueRefunds = [];

    // Older saves note here what they have sent to the backend without an answer yet.
    public List<CachedChallengeData> unconfirmedSends = [];
    public List<UnconfirmedAcceptance> unconfirmedAcceptances = [];
    public List<UnconfirmedRefund> unconfirmedRefunds = [];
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

    /// <summary>What the player has paid for it. Older saves do not tell.</summary>
    public EntryFee? fee;

    public bool Is(string friendUID, int competitionServerID) => (playerUID, competitionID) == (friendUID, competitionServerID);
}

public class UnconfirmedRefund : CachedChallengeData
{
    /// <summary>The key of the backend's record. An older save has none for a challenge that ended with the friendship.</summary>
    public string key = "";

    /// <summary>Why the challenge ended; empty if the friend declined it.</summary>
    public string reason = "";
}

public class UnconfirmedAcceptance : CachedChallengeData
{
    /// <summary>The server time at which the player first accepted.</summary>
    public long time;
}
