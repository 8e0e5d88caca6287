/*
 * Allows the voting save data and registers the template of the popup that leads to voting, whose
 * close button is switched on after Build because it is reached through the AlertPopup on the
 * finished root.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public static partial class CompetitionsFeature
{
    private static void RegisterVoting(GameSetup setup)
    {
        SaveRecords.Allow<CompetitionVotingManagerSaveData>();
        setup.Template(PopupNames.BEFORE_VOTING_POPUP_NAME, () => new AlertPopup()
            .Build(
                Icons.HeartFilled,
                "Be the judge!",
                "Two looks, one theme: tap the one that wears it best. Your votes earn you coins and cherries.",
                "Start voting",
                ProceedToVotingScene.OnButtonClick)
            .Set(root => root.Get<AlertPopup>()!.DisplayClosePopupButton(true)));
    }
}
