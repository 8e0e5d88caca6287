namespace Vorlique.Services;

/// <summary>Makes unique keys that sort by the time they were made, and strictly in order on one device.</summary>
internal sealed class KeyGenerator(TimeProvider time, Random random)
{
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

    private long lastMicroseconds;

    public string Next()
    {
        var now = (time.GetUtcNow() - DateTimeOffset.UnixEpoch).Ticks / TimeSpan.TicksPerMicrosecond;
        lastMicroseconds = Math.Max(now, lastMicroseconds + 1);
        return $"k{lastMicroseconds:x14}{random.GetHexString(12, lowercase: true)}";
    }

    /// <summary>Tells a write from the player's latest others. The backend keeps it, so it is short.</summary>
    /// <param name="writesBefore">Null if the backend does not count them.</param>
    public string NextWrite(long? writesBefore) => FormattableString.Invariant($"{writesBefore}{random.GetString(Letters, 6)}");
}
