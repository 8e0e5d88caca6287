/*
 * Measures progress towards a feature by the lifetime total of completed competitions.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class UnlockFeatureByCompetitionsCompletedPopup()
    : UnlockFeatureByCountPopup(Statistics.TotalCompletedCompetitionsDuringLifetime, "Competitions completed");
