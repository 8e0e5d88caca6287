using Vorlique.Game.Online;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>What the player does to a list of friends, requests or blocked players.</summary>
public sealed class FriendListChange : Outgoing
{
    /// <summary>The node in the default database, and its new value.</summary>
    public string path = "";
    public string json = "";

    public override bool NeedsUpload => false;

    public override Task Send() => MultiplayerController.GetDatabaseShard(DatabaseShard.Default).Child(path).Once(id).SetJsonAsync(json);
}
