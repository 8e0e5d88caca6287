using Vorlique.Game.Core;
using Vorlique.Game.Map;

namespace Vorlique.Game.Competition;

/// <summary>A server-defined competition in its city. Each id can be given once.</summary>
public sealed class DynamicCompetitionObject(DynamicCompetition competition, CityObject city) : IIdentifiable, IServerIdentifiable
{
    public CityObject City => city;

    public int Id
    {
        get => competition.clientSideID;
        set => competition.clientSideID = Id == 0 ? value : Id;
    }

    public int ServerID
    {
        get => competition.serverID;
        set => competition.serverID = ServerID == 0 ? value : ServerID;
    }
}
