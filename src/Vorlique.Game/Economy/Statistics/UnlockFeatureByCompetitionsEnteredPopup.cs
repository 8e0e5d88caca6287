using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class UnlockFeatureByCompetitionsEnteredPopup()
    : UnlockFeatureByCountPopup(Statistics.TotalEnteredCompetitionsDuringLifetime, "Competitions entered");
