/*
 * Turns the travel table into trip times and skip prices. Read has to run before anything else
 * here is used, because it fills the table and builds the curve that GetTravelTime evaluates.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Map;

/// <summary>How long trips take and what shortening one costs, from <c>content/map/travel.json</c>.</summary>
public static class TravelTimeAndPriceSettings
{
    private const string File = "map/travel.json";
    private const int LongestTrip = 1_800_000;

    private static Table table = null!;
    private static Curve travelTimeInterpolation = null!;

    /// <summary>What any of the three skips takes off.</summary>
    public static float TimeDecreaseIfWatchedAdInSeconds => table.SkipSeconds;

    public static int BuckCostOfDecreasingTravelTime => table.SkipPrice;

    /// <summary>Milliseconds for a distance in map units.</summary>
    public static long GetTravelTime(float distance)
    {
        // The buff halves the time before it is rounded to minutes, so the result is not always
        // exactly half.
        var seconds = travelTimeInterpolation.Evaluate(distance) * (PlayerBuffsSystem.BuffActive(BuffType.HalfTravelDuration) ? 0.5f : 1);
        // 400 seconds become 7 minutes, or 420,000 ms at a multiplier of 1, while 30 seconds or
        // less round to 0. The multiplier comes after the rounding, so it can yield part of a
        // minute. The cap is 30 minutes.
        return (long)Math.Clamp(MathF.Round(MathF.Round(seconds / 60) * 60_000 * table.TimeMultiplier), 0, LongestTrip);
    }

    internal static void Read()
    {
        var place = new ContentPlace(File);
        table = Content.Read<Table>(File);
        place.Require(table.SkipSeconds > 0, "skipSeconds", "a skip must take something off");
        place.Require(table.SkipPrice >= 0, "skipPrice", "a price cannot be negative");
        place.Require(table.SecondsByDistance.Length > 0, "secondsByDistance", "the curve needs a point");
        travelTimeInterpolation = Curve.Linear([.. table.SecondsByDistance.Select(point => (point.X, point.Y))]);
    }

    private sealed record Table(float SkipSeconds, int SkipPrice, float TimeMultiplier, Vector2[] SecondsByDistance);
}
