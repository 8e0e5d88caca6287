using Vorlique.Game.Core;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Duelling;

public sealed class DetourTests : TwoFriends
{
    [Fact]
    public void ALookAtTheLevelsInBetweenLeavesADuelWithAFriendWhatItIs()
    {
        BeginChallenge(Ana);
        LookAtTheLevels(Ana, SceneNames.DRESSUP_SCENE_NAME);
        DressAndSubmit(Ana);
        Ana.Sees($"{BrunchName} challenge sent to Bea!");

        BeginAccepting(Bea);
        LookAtTheLevels(Bea, SceneNames.DRESSUP_SCENE_NAME);
        DressAndSubmit(Bea);
        LookAtTheLevels(Bea, SceneNames.COMPETITIONENTER_SCENE_NAME);
        Bea.Tap("Start the duel");
        Bea.Sees("Competing against Ana");
    }

    private static void LookAtTheLevels(Player player, string from)
    {
        Arrives(player, from);
        player.Tap("#Level");
        Arrives(player, SceneNames.LEVEL_REWARDS_SCENE_NAME);
        player.Tap("#Back");
        Arrives(player, from);
    }
}
