/*
 * Checks the save each time its data is loaded while this component is enabled. A running tutorial
 * that stands before UsernamePicked despite at least one entered competition is set to Finish, and
 * its cities are unlocked.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tutorial;

/// <summary>Repairs a save that has entered competitions although its tutorial stands before the name was picked.</summary>
public sealed class NoCityProgressionTutorialFix : Component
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
            // Counts cities from the front of the list, as many as the travel sequence is long; a
            // shorter list simply ends sooner.
            foreach (var city in CityObjectList.All.Take(TutorialState.TutorialCityTravelSequence.Length))
            {
                city.Locked = false;
            }
        }
    }
}
