/*
 * Checks that a detour to another scene does not turn a duel with a friend into an ordinary entry.
 * The friend has to be remembered while the player leaves the dress-up or entry scene and returns,
 * and the later messages that name her prove it. TwoFriends supplies the players and the steps.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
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

    [Fact]
    public void VotingForTheFeeLeadsBackToTheDuel()
    {
        Ana.SeedDuels(1);
        BeginChallenge(Ana);
        Arrives(Ana, SceneNames.DRESSUP_SCENE_NAME);
        // Empties the wallet once she is in the dress-up scene, so that the fee is missing when
        // she submits and voting is offered as a way to earn it.
        Ana.Do(() => CherriesSystem.Wallet.TrySpend(CherriesSystem.Wallet.Balance));
        DressAndSubmit(Ana);
        Ana.Tap("Vote");
        Ana.Tap("Start voting");
        Ana.Tap("Let's vote");
        Ana.Vote();
        Ana.Tap("Continue");
        Arrives(Ana, SceneNames.DRESSUP_SCENE_NAME);
        Ana.Tap("Enter");
        Ana.Sees("Duel with Bea");
    }

    private static void LookAtTheLevels(Player player, string from)
    {
        // Waiting for the scene before and after matters: it makes sure the detour starts and ends
        // where the caller says.
        Arrives(player, from);
        player.Tap("#Level");
        Arrives(player, SceneNames.LEVEL_REWARDS_SCENE_NAME);
        player.Tap("#Back");
        Arrives(player, from);
    }
}
