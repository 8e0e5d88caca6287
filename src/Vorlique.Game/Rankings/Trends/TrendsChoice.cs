/*
 * Offers a list of competitions and takes the player to the looks of the chosen one. ShowLooks
 * loads them under the overlay and changes the scene only if there is something to show.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Rankings;

/// <summary>The way from either trends button to a competition's recent winning looks.</summary>
internal static class TrendsChoice
{
    public static bool CanOpen => !Transition.IsBusy && !BaseScene.Shows<CompetitionSelectionPopup>();

    /// <param name="onLeaving">Gets the list once the chosen competition's looks are there, before the scene changes.</param>
    public static void Open(IEnumerable<CompetitionObject> competitions, Action<Popup>? onLeaving = null) => CompetitionSelectionPopup.Open(
        "SEE TRENDS FOR:",
        competitions,
        (list, competition) => ShowLooks(competition, () => onLeaving?.Invoke(list)).Forget(),
        closeOnBackgroundClick: false);

    private static async Task ShowLooks(CompetitionObject competition, Action onLeaving)
    {
        // Asked again because the list stays open after CanOpen was checked, and a scene change
        // may have begun since.
        if (Transition.IsBusy)
        {
            return;
        }

        if (await MultiplayerController.WithOverlay(Load))
        {
            // Set before the scene is loaded, since the looks scene reads it when it is built.
            CompetitionObject.Current = competition;
            onLeaving();
            Transition.LoadScene(SceneNames.COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME);
        }
        else
        {
            AlertPopup.Show("OOPS!", $"Failed loading recent looks for {competition.Name} competition", closeOnBackgroundClick: false);
        }

        async Task<bool> Load()
        {
            await RecentWinningLooksUtility.LoadRecentWinningLooks(competition);
            // Looks kept from an earlier read count too, so a refresh that finds too few still
            // succeeds if there are older ones.
            return RecentWinningLooksUtility.CanShowForCompetition(competition);
        }
    }
}
