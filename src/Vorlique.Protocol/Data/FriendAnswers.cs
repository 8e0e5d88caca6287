namespace Vorlique.Protocol;

/// <summary>What a player answers to a friend's request or challenge, and why a challenge can end without an answer.</summary>
public static class FriendAnswers
{
    public const int Accept = 0;

    /// <summary>Also ends a friendship.</summary>
    public const int Refuse = 1;

    public const string EndedWithFriendship = "friendship";
    public const string Lost = "lost";
}
