/*
 * Declares the data of competitions that a server defines: the reserved names, the shape of one
 * competition, and the save data that lists them with the time of the last change.
 * DynamicCompetitionObject places one in a city and stores no ids of its own, but reads and writes
 * them in the record it wraps.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The names and records reserved for competitions that the server defines. The game reads none.</summary>
public static class DynamicCompetitions
{
    public const string SaveID = "DynamicCompetitionsController";
    public const string ActiveNode = "DynamComps";
    public const string StoredNode = "StoredDynamComps";
    public const string VerificationKey = "lastChanged";
}

public class DynamicCompetition
{
    public int clientSideID;
    public int serverID;
    public int cityID;
    public string? spriteURL;
    public string description = "";
    public string name = "";
    public long duration;
    public Price entryPrice = new();
    public List<Reward> rewards = [];
}

/// <summary>A server-defined competition in its city. Each id can be given once.</summary>
public sealed class DynamicCompetitionObject(DynamicCompetition competition, CityObject city) : IIdentifiable, IServerIdentifiable
{
    public CityObject City => city;

    public int Id
    {
        get => competition.clientSideID;
        // An id of 0 counts as not given yet. Setting 7 and then 9 leaves 7, because the second
        // call writes the present id back.
        set => competition.clientSideID = Id == 0 ? value : Id;
    }

    public int ServerID
    {
        get => competition.serverID;
        // Follows the same rule as Id but on its own, so either id can be given first.
        set => competition.serverID = ServerID == 0 ? value : ServerID;
    }
}

public class DynamicCompetitionsControllerSaveData : SaveData
{
    public List<DynamicCompetition> dynamicCompetitions = [];
    public long lastChanged;
}
