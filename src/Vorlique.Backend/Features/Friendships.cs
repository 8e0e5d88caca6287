namespace Vorlique.Backend;

/// <summary>What other features may ask about who is friends with whom.</summary>
public static class Friendships
{
    internal const string Lists = "Default/{mode}/Players/{uid}/friends";

    /// <summary>One side of a friendship. Both sides are removed when it ends, also by the deletion of an account.</summary>
    public static PathPattern Confirmed { get; } = $"{Lists}/confirmed/{{other}}";

    /// <summary>A player whom the owner of the list has blocked.</summary>
    public static PathPattern Blocked { get; } = $"{Lists}/ignored/{{other}}";

    public static bool AreFriends(IDatabaseReader database, string mode, string first, string second) =>
        database.Exists(ListOf(mode, first, "confirmed").Child(second));

    public static bool HasBlocked(IDatabaseReader database, string mode, string owner, string other) =>
        database.Exists(ListOf(mode, owner, "ignored").Child(other));

    public static IReadOnlyList<string> FriendsOf(IDatabaseReader database, string mode, string userId) =>
        database.Keys(ListOf(mode, userId, "confirmed"));

    internal static NodePath ListOf(string mode, string userId, string list) =>
        NodePath.Parse($"Default/{mode}/Players/{userId}/friends/{list}");
}
