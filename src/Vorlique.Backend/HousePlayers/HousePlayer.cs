namespace Vorlique.Backend;

/// <summary>One simulated player. Her number gives her a user id, and the same skin and hair in every look.</summary>
internal sealed record HousePlayer(int Number, string Name)
{
    public string UserId => FormattableString.Invariant($"{NodeNames.HousePlayer}{Number:D13}");

    public static bool Owns(string key) => key.StartsWith(NodeNames.HousePlayer, StringComparison.Ordinal);
}
