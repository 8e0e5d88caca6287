using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The tab that leads to the map and, on the map, clears the popups away.</summary>
public sealed class BottomMenuMapNavigationView() : BottomMenuBaseNavigationView("Map", Icons.Map, SceneNames.COMPETITIONMAP_SCENE_NAME)
{
    private const TutorialStatus ActiveAtOrAfter = TutorialStatus.AfterFirstCompetitionEntered;

    public override bool IsLocked() => !TutorialState.IsAtOrPassedCheckpoint(ActiveAtOrAfter)
        && !SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME, SceneNames.LEVEL_REWARDS_SCENE_NAME);

    public override void OnButtonClick() => GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
}
