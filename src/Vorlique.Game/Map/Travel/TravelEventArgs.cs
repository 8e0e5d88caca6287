namespace Vorlique.Game.Map;

/// <summary>How a trip was shortened.</summary>
public enum TravelSkipType
{
    Diamonds = 0,
    Ads = 1,
    Voting = 2,
}

/// <summary>Shows or hides the route of a trip that the player is considering.</summary>
public sealed record TravelLineVisualEventArgs(Vector2 StartPoint, Vector2 EndPoint, bool Show)
{
    public static readonly TravelLineVisualEventArgs Hide = new(default, default, Show: false);
}

/// <summary>Starts a trip.</summary>
public sealed record TravelLineConfirmEventArgs(
    CityObject DestinationCity,
    CityObject DepartureCity,
    long ArrivalTime,
    long TravelDurationInMilliseconds);
