/*
 * Plays the end of a duel with a friend in timed steps. Present works out the verdict, puts both
 * looks on the stage, and starts the counting of likes and the score panel together. When the
 * panel reports its votes filled, StartFriendsAnimation plays a sound and waits, and Reveal then
 * shows winner and loser. The verdict is fixed before the animation starts, so the steps only
 * present it.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Duels;

/// <summary>The results of a duel with a friend: both looks side by side, and the winner once the likes are counted.</summary>
public sealed class FriendDuelResults : CompetitionCompletedManager
{
    private const float InitialDelay = 0.5f;
    private const float TimeForOneLike = 0.05f;
    private const float MaxTimeToGiveLikes = 10;
    private const float Suspense = 0.8f;
    private const float QuietVolume = 0.2f;
    private const float LikesRoom = 88;

    private DuelStage stage = null!;

    public static Node Build()
    {
        var scene = new FriendDuelResults();
        return scene.BuildAround(
            DuelStage.Build(out scene.stage, SimpleMavetteCompletedUIController.Build, StarScorePanel.Height, LikesRoom));
    }

    protected override DuelResult Present(CompetitionEntrySaveData entry, CompetitionUserData localUser, CompetitionObject competition)
    {
        var duel = entry.loadedCompetitionEntry;
        // Levels count from 1 and the array from 0, so level 1 reads the first settings.
        var result = FriendDuelVerdict.Of(duel, localUser, CompetitionLevelFakeVoteSettings.FakeVotes[competition.Level - 1]);
        // The duel must hold a second user besides localUser, since First throws when it finds
        // none.
        var friend = duel.usrs.First(user => user != localUser);
        stage.Show(localUser, friend);
        CountLikes(stage.Own, localUser);
        CountLikes(stage.Rival, friend);
        starScorePanel.StartAnimation(
            competition.Name, result, InitialDelay, onVotesFilled: () => StartFriendsAnimation(result.Outcome == CompetitionOutcome.Win));
        return result;
    }

    /// <summary>
    /// The cast holds because Build gives the stage SimpleMavetteCompletedUIController as the panel
    /// for its looks.
    /// </summary>
    private static SimpleMavetteCompletedUIController PanelOf(SimpleMavetteController look) =>
        (SimpleMavetteCompletedUIController)look.UIController!;

    /// <summary>
    /// More likes take longer up to a limit: 40 likes count for 2 seconds, while 300 would need 15
    /// and are held to 10.
    /// </summary>
    private static void CountLikes(SimpleMavetteController look, CompetitionUserData user) =>
        PanelOf(look).SetLikesCount(MathF.Min(TimeForOneLike * user.lc, MaxTimeToGiveLikes), InitialDelay, user.FakeLikes);

    private void StartFriendsAnimation(bool won)
    {
        starScorePanel.Play(Sound.CompetitionMavetteVoteCount, QuietVolume);
        Tween.Delay(Node, Suspense, () => Reveal(won));
    }

    private void Reveal(bool won)
    {
        // An outcome other than Win puts the friend on the winning side.
        var (winner, loser) = won ? (stage.Own, stage.Rival) : (stage.Rival, stage.Own);
        winner.PlayWin();
        loser.PlayLose();
        winner.LocalPlayerWinAnimation.Active = PanelOf(winner).WinAnimation.Active = true;
        PanelOf(winner).RegularTable.Active = PanelOf(loser).RegularTable.Active = true;
        starScorePanel.Play(won ? Sound.CompetitionMavetteWin : Sound.CompetitionMavetteLose, QuietVolume);
        if (won)
        {
            successAnimation.Burst(90);
        }
    }
}
