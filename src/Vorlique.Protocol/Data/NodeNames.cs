namespace Vorlique.Protocol;

/// <summary>The names of the top-level nodes on which game and backend must agree.</summary>
public static class NodeNames
{
    /// <summary>The mode node of released builds.</summary>
    public const string Live = "live";

    /// <summary>The mode node of testing builds.</summary>
    public const string Testing = "testing";

    /// <summary>The child of a mode node that holds the clock probe and the remote settings.</summary>
    public const string GenericInfo = "Info";

    public static IReadOnlyList<string> Modes { get; } = [Live, Testing];
}
