namespace Vorlique.Game.Publisher;

/// <summary>The list of the tests that a build runs, and of its parameters.</summary>
public sealed record IntegrationTestDataRoot
{
    public const string ContentPath = "Korvessa/integration_tests.json";

    public IntegrationTestData[] data { get; init; } = [];

    public bool IsFirstOn(string argument) => Array.Find(data, entry => entry.argument == argument) is { enabled: true };

    public bool IsAnyOn(string argument) => Array.Exists(data, entry => entry.argument == argument && entry.enabled);
}

/// <summary>A build parameter, a test by its full class name, or both.</summary>
public sealed record IntegrationTestData(string argument = "", string test_class = "", bool enabled = false);
