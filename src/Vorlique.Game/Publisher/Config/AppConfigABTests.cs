namespace Vorlique.Game.Publisher;

/// <summary>The publisher's running tests. A countries text is "ALL" or codes separated by ";"; a test's own overrides this one.</summary>
public sealed record AppConfigABTests
{
    public string? enabled_countries { get; init; }
    public List<AppConfigABTest> tests { get; init; } = [];

    /// <summary>The test whose share of the installs in that country covers a draw from 0 to 1.</summary>
    public AppConfigABTest? Pick(string country, double draw)
    {
        var covered = 0.0;
        foreach (var test in tests.Where(test => Includes(test.enabled_countries ?? enabled_countries, country)))
        {
            covered += test.percentage;
            if (draw < covered)
            {
                return test;
            }
        }

        return null;
    }

    private static bool Includes(string? countries, string country) => countries is null or "ALL" || countries.Split(';').Contains(country);
}

public sealed record AppConfigABTest
{
    public int test_id { get; init; }

    /// <summary>The test's share of installs, as a fraction of 1.</summary>
    public double percentage { get; init; }

    public string? enabled_countries { get; init; }
    public List<AppConfigABTestVariant> variants { get; init; } = [];
}

public sealed record AppConfigABTestVariant(int variant_id = 0, string parameters = "");
