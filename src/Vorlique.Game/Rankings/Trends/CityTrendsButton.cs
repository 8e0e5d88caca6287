using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>The current city's way to the recent winning looks of its competitions.</summary>
public sealed class CityTrendsButton() : CityButton("Trends", Icons.Trend)
{
    public static CompetitionObject CompetitionThatMustBeCompleted =>
        CompetitionObjectList.All.Single(competition => competition.Name == TutorialState.ThirdCompetitionName);

    public override bool IsLocked() => CompetitionThatMustBeCompleted.TimesCompleted == 0;

    public override bool CanClick() => CityObject.CurrentlyAt is not null && TrendsChoice.CanOpen;

    public override void OnButtonClick() => TrendsChoice.Open(CityObject.CurrentlyAt!.Competitions, LeaveCity);

    protected override void ExplainLock() => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_TRENDS_FEATURE_POPUP_NAME);

    // The current city is taken from the travel record again when it is next asked for.
    private static void LeaveCity(Popup list)
    {
        CityObject.CurrentlyAt = null;
        list.Close();
    }
}
