using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>Moves the tutorial on as the player arrives, and tops her coins up before its second and third competitions.</summary>
public sealed partial class DressupSceneController : Component
{
    public const int DONT_GIVE_COINS_REWARD_IF_DIFFERENCE_BELOW = 200;

    private static readonly TutorialStatus[] TopUps =
        [TutorialStatus.AdditionalOttawaRewardClaimed, TutorialStatus.AdditionalVancouverRewardClaimed];

    public static List<CurrencyReward> GetAdditionalTutorialRewardsForCity()
    {
        var shortfall = MultiplayerSettings.TutorialCoinsThreshold - CoinsSystem.Wallet.Balance;
        return shortfall < DONT_GIVE_COINS_REWARD_IF_DIFFERENCE_BELOW ? [] : [new CurrencyReward(RewardType.Coins, shortfall)];
    }

    protected override void OnEnable()
    {
        this.Listen(TutorialState.OnTutorialStatusChanged, OnTutorialStatusChanged);
        OnTutorialStatusChanged(TutorialState.TutorialStatus);
        if (TutorialState.TutorialStatus == TutorialStatus.CustomizationFinished)
        {
            TutorialState.SetNewTutorialStatus(TutorialStatus.BeforeClothingBought);
        }
    }

    private static void OnTutorialStatusChanged(TutorialStatus status)
    {
        if (BaseScene.Shows<RewardsPopup>()
            || !TopUps.Any(step => TutorialState.CheckpointIndexDifference(status, step) == 1))
        {
            return;
        }

        // The checkpoint and the reward go into the same save, so neither is ever there without the other.
        var rewards = GetAdditionalTutorialRewardsForCity();
        TutorialState.IncreaseTutorialStatusAfterCityAdditionalRewardEvaluation(CityObject.CurrentlyAt?.Name);
        if (rewards.Count > 0)
        {
            RewardsPopup.Present("Additional Reward", rewards, popup =>
            {
                popup.SetBodyText("We want you to look your best for the next competition, here's some extra coins!");
                popup.SetHeight(1000);
            });
        }
    }

    private static void BackToMap()
    {
        if (!MultiplayerController.LoadingContent)
        {
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }
    }
}
