using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    /// <summary>The node that holds the clock probe and the remote settings.</summary>
    internal static DatabaseReference GenericInfo => GetDatabaseReference(DatabaseShard.Default, NodeNames.GenericInfo);

    /// <summary>A node under the shard's mode node, where almost all data lies.</summary>
    public static DatabaseReference GetDatabaseReference(DatabaseShard shard, string pathReferenceName) =>
        GetDatabaseTopmostReference(shard).Child(pathReferenceName);

    public static DatabaseReference GetDatabaseTopmostReference(DatabaseShard shard) => GameHost.Current.DatabaseMode switch
    {
        DatabaseMode.VorliqueLive => GetRootDatabaseReference(shard, NodeNames.Live),
        DatabaseMode.VorliqueTesting => GetRootDatabaseReference(shard, NodeNames.Testing),
        _ => throw new InvalidOperationException("The build has no database mode."),
    };

    /// <summary>A node outside the mode node, shared by live and testing builds.</summary>
    public static DatabaseReference GetRootDatabaseReference(DatabaseShard shard, string pathReferenceName) =>
        GetDatabaseShard(shard).Child(pathReferenceName);

    public static DatabaseReference GetDatabaseShard(DatabaseShard shard) => BackendClient.Current.Database.Root(shard);

    /// <summary>The key of a pair of players, the same whichever of them asks; empty for a player and themself.</summary>
    public static string GetCombinedUID(string first, string second) => string.CompareOrdinal(first, second) switch
    {
        0 => "",
        < 0 => first + second,
        _ => second + first,
    };
}
