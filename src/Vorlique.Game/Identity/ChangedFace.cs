using Vorlique.Game.Online;

namespace Vorlique.Game.Identity;

/// <summary>The player has chosen a name or an icon. While others are yet to see it, the server's are older than hers.</summary>
public sealed class ChangedFace : Outgoing
{
    public static bool IsWaiting => Outbox.All<ChangedFace>().Any();

    public override bool NeedsUpload => false;

    public override Task Send() => Task.WhenAll(
        PlayerProfiles.UpdateUsernameToServerAsync(PlayerUsername.Username),
        PlayerProfiles.UpdatePlayerIconSpriteIDToServerAsync(PlayerIcon.IconSpriteID));
}
