using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Ui;

/// <summary>Repairs a save that has entered competitions although its tutorial stands before the name was picked.</summary>
/// <param name="unlockFirstCities">Unlocks that many cities from the start of the route.</param>
public sealed class NoCityProgressionTutorialFix(Action<int> unlockFirstCities) : Component
{
    protected override void OnEnable() => FileDatabase.OnDataLoaded += Evaluate;

    protected override void OnDisable() => FileDatabase.OnDataLoaded -= Evaluate;

    private void Evaluate()
    {
        if (!TutorialState.IsTutorialActive())
        {
            return;
        }

        var hasEntered = Statistics.TotalEnteredCompetitionsDuringLifetime() > 0;
        Log.Info($"Tutorial status: {TutorialState.TutorialStatus}");
        Log.Info($"Has entered a competition: {hasEntered}");
        if (hasEntered && !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.UsernamePicked))
        {
            TutorialState.SetNewTutorialStatus(TutorialStatus.Finish);
            unlockFirstCities(TutorialState.TutorialCityTravelSequence.Length);
        }
    }
}
