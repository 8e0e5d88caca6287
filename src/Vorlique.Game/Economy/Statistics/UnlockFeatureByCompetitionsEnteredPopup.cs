/*
 * Measures progress towards a feature by lifetime competition entries; Show passes the number
 * needed to Setup.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class UnlockFeatureByCompetitionsEnteredPopup()
    : UnlockFeatureByCountPopup(Statistics.TotalEnteredCompetitionsDuringLifetime, "Competitions entered")
{
    public static void Show(string popupName, int needed) =>
        Show<UnlockFeatureByCompetitionsEnteredPopup>(popupName, popup => popup.Setup(needed));
}
