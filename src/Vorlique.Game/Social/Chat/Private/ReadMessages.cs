using Vorlique.Game.Online;

namespace Vorlique.Game.Social;

/// <summary>The player has read what somebody wrote to her.</summary>
public sealed class ReadMessages : Outgoing
{
    public string marker = "";

    public override bool NeedsUpload => false;

    public override Task Send() => PlayerChat.Markers.Child(marker).Once(id).RemoveAsync();
}
