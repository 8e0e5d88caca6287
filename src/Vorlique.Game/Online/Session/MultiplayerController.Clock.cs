using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    private const string TimestampNode = "ts";
    private const double LongestProbeSeconds = 60;

    // The clock is kept as a distance from the device's: adding up frame times would count a sleep twice if a probe ended during it.
    private static double serverTimeAtStartUp;

    private bool probing;

    /// <summary>Milliseconds since 1970 on the server's clock; -1 until it has been measured.</summary>
    public static long ServerTime { get; private set; } = -1;

    public static bool ServerTimeAvailable { get; private set; }

    /// <summary>The server time as a UTC date, the same on every device.</summary>
    public static DateTime GetWorldWideCurrentDateTime() => DateTime.UnixEpoch.AddTicks(ServerTime * TimeSpan.TicksPerMillisecond);

    /// <summary>A server time as a date in the device's time zone.</summary>
    public static DateTime GetCurrentDateTime(long milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).DateTime + Clock.UtcOffset;

    /// <summary>The number of the local calendar day on which a server time falls, counted from 1970.</summary>
    public static int GetAbsoluteLocalDay(long milliseconds) => (GetCurrentDateTime(milliseconds).Date - DateTime.UnixEpoch).Days;

    public static int GetCurrentAbsoluteLocalDay() => GetAbsoluteLocalDay(ServerTime);

    /// <summary>Measures the server clock anew, unless that is under way or nobody is signed in.</summary>
    public static void UpdateServerTime()
    {
        // A probe that waited for the connection would count the wait as part of its round trip.
        var mayProbe = AuthenticatedWith != AuthenticationMethod.None && BackendClient.Current.IsReachable;
        if (mayProbe && Instance is { backendReady: true, probing: false } session)
        {
            session.ProbeServerTime().InBackground();
        }
    }

    private static void AdvanceServerTime()
    {
        if (ServerTimeAvailable)
        {
            ServerTime = (long)Math.Round(serverTimeAtStartUp + Clock.RealTime * 1000);
        }
    }

    private async Task ProbeServerTime()
    {
        probing = true;
        try
        {
            var timestamp = GenericInfo.Child(TimestampNode);
            double before;
            long stamp;

            // All players share the node, so a probe that slept between its write and its read may have read a much later stamp.
            do
            {
                before = Clock.RealTime;
                await timestamp.SetServerTimeAsync();
                stamp = (await timestamp.GetAsync()).AsLong();
            }
            while (Clock.RealTime - before > LongestProbeSeconds);

            if (this.Exists())
            {
                serverTimeAtStartUp = stamp - before * 1000;
                ServerTimeAvailable = true;
                AdvanceServerTime();
            }
        }
        finally
        {
            probing = false;
        }
    }
}
