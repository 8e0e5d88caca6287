namespace Vorlique.Protocol;

/// <summary>The reason for a report or a ban.</summary>
public enum PlayerChatOffense
{
    None = 0,
    Other = 1,
    Profanity = 2,
    Spamming = 3,
    Racism = 4,
    Cheating = 5,
    Harassment = 6,
}
