namespace Vorlique.Protocol;

/// <summary>What a club's moderator answers to a request to join it.</summary>
public static class ClubAnswers
{
    public const int Refuse = 0;
    public const int Accept = 1;
}
