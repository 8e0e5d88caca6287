namespace Vorlique.Protocol;

/// <summary>The sizes beyond which the backend refuses a request.</summary>
public static class Limits
{
    public const int KeyLength = 128;

    /// <summary>Keys from a shard's root down to the deepest leaf.</summary>
    public const int Depth = 32;

    /// <summary>Characters of JSON in one write; a whole save must fit. After the tutorial one has about 20,000.</summary>
    public const int WriteLength = 512 * 1024;

    /// <summary>Characters in a request, apart from the value that it writes.</summary>
    public const int RequestLength = 8 * 1024;

    public const int WriteIdLength = 20;

    /// <summary>Leaves and branches in one write. The game's largest, a duel between two looks, has a tenth of this at most.</summary>
    public const int NodesPerWrite = 2500;

    public const int LeavesPerRead = 12_000;
    public const int ListenersPerConnection = 512;

    /// <summary>One connection's listeners on one node.</summary>
    public const int ListenersPerNode = 6;

    /// <summary>How many of the additions and deletions that it missed a follower is told after a lost connection.</summary>
    public const int ChildrenToCatchUp = 500;

    /// <summary>A player is in two chat rooms at most, each with two traces of her, and may be on her way to another.</summary>
    public const int DisconnectRemovalsPerAccount = 8;

    /// <summary>Every user id has this many letters and digits, so two joined ids can be told apart again.</summary>
    public const int UserIdLength = 24;

    public const int ChatMessageLength = 200;
    public const int FriendRequestsRead = 25;
    public const int LeaderboardRowsRead = 100;
    public const int LikesPerVote = 5;
    public const int StarsPerResult = 5;

    public const int ClubsRead = 30;

    /// <summary>Also the most requests to join it.</summary>
    public const int ClubMembers = 30;
    public const int ClubNameLength = 20;
    public const int ClubDescriptionLength = 120;
    public const int ClubRequestLength = 80;

    public const int MinNameLength = 3;
    public const int MaxNameLength = 64;
    public const int MinPasswordLength = 8;
    public const int MaxPasswordLength = 256;
}
