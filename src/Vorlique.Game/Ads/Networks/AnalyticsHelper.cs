/*
 * Keeps a saved running total of shown ads and passes each new total to the analytics wrappers.
 * AdService.TrackEvent calls in here for every event it lets through, and the first check reduces
 * those to shows. The total is saved before anything is reported, then travels as text through the
 * impression report and the report by days since first launch.
 */
using System.Globalization;
using Vorlique.Game.Publisher;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Ads;

/// <summary>Counts the ads shown since the install and reports each to the analytics and attribution services.</summary>
public static class AnalyticsHelper
{
    private const string CountKey = "total_ads_finished";

    public static void TrackAdImpressions(string networkTitle, string eventType, string adType, ImpressionData? impression)
    {
        if (eventType != AdService.EVENT_SHOW || adType == AdData.TYPE_PANEL)
        {
            return;
        }

        // A counter not saved before has to read as 0 for the first show to be number 1.
        var total = SavedData.GetInt(CountKey) + 1;
        SavedData.SetInt(CountKey, total);
        var count = total.ToString(CultureInfo.InvariantCulture);
        TrackAdImpressionEvent(networkTitle, adType, count, impression);
        TrackAdDayImpressionEvents(count);
    }

    private static void TrackAdImpressionEvent(string networkTitle, string adType, string count, ImpressionData? impression)
    {
        SingularWrapper.TrackAdImpressionEvent(networkTitle, adType, count);
        FirebaseWrapper.TrackAdImpressionEvent(networkTitle, adType, count, impression);
        if (impression is not null)
        {
            var revenue = SystemUtils.ConvertDoubleNullableToString(impression.value);
            HostedAnalytics.LogEvent("ad_impression", [.. impression.Describe(), ("value", revenue)]);
        }
    }

    private static void TrackAdDayImpressionEvents(string count)
    {
        // Whole days since the first launch: 90000 seconds divided by 86400 gives 1.04, so day 1.
        var days = (int)((TimeUtils.UnixSeconds - SavedData.first_launch_timestamp) / TimeSpan.SecondsPerDay);
        // Without a recorded first launch, or with a clock set back by a day or more, there is no
        // usable day number and nothing is sent.
        if (SavedData.first_launch_timestamp > 0 && days >= 0)
        {
            SingularWrapper.TrackAdFirst24hImpressions(days, count);
            FirebaseWrapper.TrackAdImpressionDay(days.ToString(CultureInfo.InvariantCulture));
            FirebaseWrapper.TrackAdFirst24hImpressions(days, count);
        }
    }
}
