namespace Vorlique.Backend;

/// <summary>What a server lets one connection, account or address take. No game, household or classroom meets the defaults.</summary>
public sealed record Quotas
{
    private const int SecondsOfBurst = 4;

    /// <summary>The work of one connection. A request is 1, and so are 50 rows of storage, and 1,024 characters either way.</summary>
    public int WorkPerSecond { get; init; } = 500;

    /// <summary>What the server reads from one connection, after a burst as long as the largest write.</summary>
    public int KilobytesPerSecond { get; init; } = 256;

    public int ConnectionsPerAddress { get; init; } = 100;

    /// <summary>New accounts in a day, and as many new names with a password.</summary>
    public int AccountsPerAddress { get; init; } = 100;

    /// <summary>By how much one account may make the database grow; see <see cref="StorageQuota"/>.</summary>
    public int KilobytesPerAccount { get; init; } = 8192;

    /// <summary>As how many connections an address counts at most.</summary>
    public double AddressWeight => Math.Max(1, ConnectionsPerAddress / 10.0);

    public Rate Bytes => new(Limits.WriteLength, 1024.0 * KilobytesPerSecond);

    internal Rate Work => new(SecondsOfBurst * (double)WorkPerSecond, WorkPerSecond);

    internal Rate NewAccounts => new(AccountsPerAddress, AccountsPerAddress / (double)TimeSpan.SecondsPerDay);
}
