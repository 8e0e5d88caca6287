namespace Vorlique.Game.Competition;

/// <summary>The names and records reserved for competitions that the server defines. The game reads none.</summary>
public static class DynamicCompetitions
{
    public const string SaveID = "DynamicCompetitionsController";
    public const string ActiveNode = "DynamComps";
    public const string StoredNode = "StoredDynamComps";
    public const string VerificationKey = "lastChanged";
}
