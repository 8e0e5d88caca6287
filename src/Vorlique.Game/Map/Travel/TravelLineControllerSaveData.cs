using Vorlique.Game.Core;

namespace Vorlique.Game.Map;

public enum TravelForm
{
    Plane = 3,
}

/// <summary>The flight under way, or else the last one. Where the player is follows from it.</summary>
public class TravelLineControllerSaveData : SaveData
{
    public bool inTransit;

    /// <summary>Milliseconds on the server clock. A skip moves it, and leaves the duration as it was.</summary>
    public long arrivalTime;

    public long travelDurationInMilliseconds;
    public int destinationCityID = -1;
    public int departureCityID = -1;
    public TravelForm travelForm;
    public SerializableVector3 startPoint;
    public SerializableVector3 endPoint;
    public int lastCity = -1;

    /// <summary>The player has cast every vote of a set, which shortens the flight under way or else the next.</summary>
    public bool fullyFinishedVoting;
}
