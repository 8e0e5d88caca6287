using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    private const string TimestampNode = "ts";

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
            ServerTime += Clock.UnscaledMilliseconds;
        }
    }

    private async Task ProbeServerTime()
    {
        probing = true;
        try
        {
            var timestamp = GenericInfo.Child(TimestampNode);
            var before = Clock.RealTime;
            await timestamp.SetServerTimeAsync();
            var stamp = await timestamp.GetAsync();
            if (this.Exists())
            {
                ServerTime = stamp.AsLong() + (long)Math.Round((Clock.RealTime - before) * 1000);
                ServerTimeAvailable = true;
            }
        }
        finally
        {
            probing = false;
        }
    }
}
