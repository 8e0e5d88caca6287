/*
 * Compares the lifetime count of entered competitions with one threshold, which Explain also hands
 * to its popup, so the lock and its explanation use the same number.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>Keeps the ways into duels shut until the player has entered enough competitions.</summary>
internal static class ChallengesLock
{
    private const int CompetitionsToEnterAmount = 10;

    /// <summary>
    /// The tenth entry opens it: 9 &lt; 10 is locked, 10 &lt; 10 is not.
    /// </summary>
    public static bool IsLocked => Statistics.TotalEnteredCompetitionsDuringLifetime() < CompetitionsToEnterAmount;

    public static Node BuildPopup() => new UnlockFeatureByCompetitionsEnteredPopup().Build(
        Icons.Duel,
        "Challenges are locked",
        "Enter more competitions to challenge your friends to a duel of looks!");

    public static void Explain() =>
        UnlockFeatureByCompetitionsEnteredPopup.Show(PopupNames.UNLOCK_CHALLENGES_FEATURE_POPUP_NAME, CompetitionsToEnterAmount);
}
