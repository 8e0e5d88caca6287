namespace Vorlique.Game.Social;

/// <summary>How sending or accepting a friend request, or blocking or unblocking, ended.</summary>
public enum RequestStatus
{
    Success,
    Failure,
    LimitReached,

    /// <summary>The backend refused it.</summary>
    RuleViolation,

    /// <summary>It will be done as soon as there is a connection, and the player has been told so.</summary>
    Waiting,
}

public enum PlayerBlockFailureReason { None, LimitReached, AlreadyBlocked, Failed }
