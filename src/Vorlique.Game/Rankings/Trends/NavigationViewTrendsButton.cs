/*
 * Opens the list of the current city's competitions from the menu. It differs from the city's own
 * button in that it can be tapped without a city, and then explains itself with a toast.
 * TrendsChoice takes over once a competition is picked.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>The menu's way to the recent winning looks of the current city, also from those of one competition to another's.</summary>
public sealed class NavigationViewTrendsButton() : NavigationViewBaseButton("Trends", Icons.Trend, Scene)
{
    private const string Scene = SceneNames.COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME;

    public override bool IsLocked() => !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.ThirdCompetitionWon);

    public override bool CanClick() => TrendsChoice.CanOpen;

    public override void OnButtonClick()
    {
        if (CityObject.CurrentlyAt is not { } city)
        {
            ToastSystem.Show("You can see a city's trends once you land");
            return;
        }

        CityObject.CurrentlySelected = null;
        // Only on the looks scene is a competition left out. With three in the city, two are
        // offered there and all three elsewhere; if the one on show is the city's only one, no
        // list opens.
        var onShow = SceneNames.IsCurrentScene(Scene) ? CompetitionObject.Current : null;
        if (city.Competitions.FindAll(competition => competition != onShow) is { Count: > 0 } others)
        {
            TrendsChoice.Open(others);
        }
    }

    protected override void ExplainLock()
    {
        BaseScene.Instance?.CloseAllPopups();
        BaseScene.OpenOnce<BaseUnlockFeaturePopup>(PopupNames.UNLOCK_TRENDS_FEATURE_POPUP_NAME, closeOnBackgroundClick: false);
    }
}
