namespace Vorlique.Protocol;

/// <summary>The names on which game and backend must agree.</summary>
public static class NodeNames
{
    /// <summary>The mode node of released builds.</summary>
    public const string Live = "live";

    /// <summary>The mode node of testing builds.</summary>
    public const string Testing = "testing";

    /// <summary>The child of a mode node that holds the clock probe and the remote settings.</summary>
    public const string GenericInfo = "Info";

    /// <summary>What the ids of the simulated players begin with.</summary>
    public const string HousePlayer = "HousePlayer";

    public static IReadOnlyList<string> Modes { get; } = [Live, Testing];
}
