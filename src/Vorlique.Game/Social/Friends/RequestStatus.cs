namespace Vorlique.Game.Social;

/// <summary>How sending or accepting a friend request, or blocking or unblocking, ended.</summary>
public enum RequestStatus
{
    Success,
    Failure,
    LimitReached,

    /// <summary>The backend refused it.</summary>
    RuleViolation,
}

public enum PlayerBlockFailureReason { None, LimitReached, AlreadyBlocked, Failed }
