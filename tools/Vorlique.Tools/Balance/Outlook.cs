using Vorlique.Game.Map;

namespace Vorlique.Tools;

/// <summary>What the map tells a player who wonders what to do next. <paramref name="Here"/> is null while she flies.</summary>
internal sealed record Outlook(Standing Standing, string? Here, string Furthest, bool InLastCity, bool HasGift, Prospect[] Prospects)
{
    public TimeSpan FlightLeft { get; private init; }

    /// <summary>Inside the game only.</summary>
    public static Outlook Take()
    {
        var here = TravelController.InTransit ? null : CityObject.CurrentlyAt;
        var stock = Outfitter.OwnedOrForCoins();
        var prospects = CityObjectList.All
            .Where(city => !city.Locked)
            .SelectMany(city => city.Competitions.Where(each => each.CanEnter()).Select(each => Prospect.Of(each, city, here, stock)));
        var (furthest, last) = (CityObjectList.All.MostProgressed!, CityObjectList.All.Last());
        return new Outlook(Standing.Take(), here?.Name, furthest.Name, here == last, here?.Gift is { IsClaimed: false }, [.. prospects])
        {
            FlightLeft = TimeSpan.FromMilliseconds(here is null ? TravelController.TimeLeft : 0),
        };
    }
}
