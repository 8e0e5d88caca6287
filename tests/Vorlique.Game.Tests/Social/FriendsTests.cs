using Vorlique.Game.Social;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Social;

public sealed class FriendsTests
{
    [Fact]
    public void AFriendshipOutlastsARestart()
    {
        using var ana = Player.Start().Called("Ana");
        ana.Befriend(ana.World.Join().Called("Bea"));
        ana.Restart();
        ana.Until(() => PlayerFriends.GetConfirmedFriendCount() == 1);
    }
}
