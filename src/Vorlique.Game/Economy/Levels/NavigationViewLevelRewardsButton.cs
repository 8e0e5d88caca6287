using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The menu's way to the level rewards, open once enough competitions are completed to reach the first.</summary>
public sealed class NavigationViewLevelRewardsButton()
    : NavigationViewBaseButton("Level Rewards", Icons.Crown, SceneNames.LEVEL_REWARDS_SCENE_NAME)
{
    private const int CompetitionsToComplete = 2;

    public override bool IsLocked() => Statistics.TotalCompletedCompetitionsDuringLifetime() < CompetitionsToComplete;

    public override void OnButtonClick() => GoTo(SceneNames.LEVEL_REWARDS_SCENE_NAME);

    protected override void ExplainLock() => BaseUnlockFeaturePopup.Show<UnlockFeatureByCompetitionsCompletedPopup>(
        PopupNames.UNLOCK_LEVEL_REWARDS_FEATURE_POPUP_NAME, popup => popup.Setup(CompetitionsToComplete));
}
