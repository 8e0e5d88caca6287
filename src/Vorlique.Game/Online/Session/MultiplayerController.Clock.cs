using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    private const string TimestampNode = "ts";
    private const double LongestProbeSeconds = 60;
    private const double SecondsBetweenRetries = 1;

    // The clock is kept as a distance from the device's: adding up frame times would count a sleep twice if a probe ended during it.
    private static double serverTimeAtStartUp;

    private bool probing;
    private double? probeDueAt;
    private bool newlyMeasured;

    /// <summary>
    /// Raised with the server time after each measurement, once the save is loaded. A clock that ran ahead may have left stored times in
    /// the future: whoever keeps one brings it back here, so that no wait is longer than its own duration.
    /// </summary>
    public static event Action<long>? OnServerTimeMeasured;

    /// <summary>Milliseconds since 1970 on the server's clock; -1 until it has been measured.</summary>
    public static long ServerTime { get; private set; } = -1;

    public static bool ServerTimeAvailable { get; private set; }

    /// <summary>The clock has been measured since the last pause.</summary>
    public static bool ServerTimeIsFresh => ServerTimeAvailable && Instance is { probing: false, probeDueAt: null };

    /// <summary>The server time as a UTC date, the same on every device.</summary>
    public static DateTime GetWorldWideCurrentDateTime() => DateTime.UnixEpoch.AddTicks(ServerTime * TimeSpan.TicksPerMillisecond);

    /// <summary>A server time as a date in the device's time zone.</summary>
    public static DateTime GetCurrentDateTime(long milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).DateTime + Clock.UtcOffset;

    /// <summary>The number of the local calendar day on which a server time falls, counted from 1970.</summary>
    public static int GetAbsoluteLocalDay(long milliseconds) => (GetCurrentDateTime(milliseconds).Date - DateTime.UnixEpoch).Days;

    public static int GetCurrentAbsoluteLocalDay() => GetAbsoluteLocalDay(ServerTime);

    /// <summary>Measures the server clock anew, as soon as the backend can be reached.</summary>
    public static void UpdateServerTime()
    {
        Instance?.probeDueAt = 0;
        Instance?.ProbeIfDue();
    }

    private static void AdvanceServerTime()
    {
        if (ServerTimeAvailable)
        {
            ServerTime = (long)Math.Round(serverTimeAtStartUp + Clock.RealTime * 1000);
        }
    }

    private void ProbeIfDue()
    {
        // A probe that waited for the connection would count the wait as part of its round trip.
        var mayProbe = backendReady && !probing && AuthenticatedWith != AuthenticationMethod.None && BackendClient.Current.IsReachable;
        if (mayProbe && (!ServerTimeAvailable || Clock.RealTime >= probeDueAt))
        {
            ProbeServerTime().InBackground();
        }
    }

    private void AnnounceServerTime()
    {
        if (newlyMeasured && FileDatabase.Loaded)
        {
            newlyMeasured = false;
            OnServerTimeMeasured?.Invoke(ServerTime);
        }
    }

    private async Task ProbeServerTime()
    {
        (probing, probeDueAt) = (true, null);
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
                ServerTimeAvailable = newlyMeasured = true;
                AdvanceServerTime();
            }
        }
        catch (DatabaseException)
        {
            probeDueAt = Clock.RealTime + SecondsBetweenRetries;
            if (GameHost.Current.IsSolo && !ServerTimeAvailable)
            {
                SaveMishaps.TellIfNoRoomToStart();
            }
            throw;
        }
        finally
        {
            probing = false;
        }
    }
}
