using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The action of a button that starts voting: it fetches duels unless some are at hand.</summary>
public static class ProceedToVotingScene
{
    public static void OnButtonClick() => Proceed().Forget();

    private static async Task Proceed()
    {
        if (Competitions.HowManyEntriesThereAreToVoteOn() > 0 || await Competitions.LoadCompetitionsEntriesToVoteOn() > 0)
        {
            Transition.LoadScene(SceneNames.VOTE_SCENE_NAME);
        }
        else if (MultiplayerController.RequireOnline())
        {
            AlertPopup.Show("OOPS!", "It appears there are no active competitions to vote on. Check back later!");
        }

        TutorialState.VotingTriedOut = true;
    }
}
