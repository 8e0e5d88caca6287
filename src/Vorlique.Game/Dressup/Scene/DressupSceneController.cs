using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Moves the tutorial on as the player arrives, and tops her coins up before its second and third competitions.</summary>
public sealed class DressupSceneController : Component
{
    public const int DONT_GIVE_COINS_REWARD_IF_DIFFERENCE_BELOW = 200;

    private const float FloorOverlap = 24;
    private const float BellRoom = 136;
    private const float ControlsTop = 144;
    private const float BackgroundFadeTime = 0.12f;

    /// <summary>Keeps her, in a tall window, slim enough for the controls beside her and for an open side menu.</summary>
    private const float SideRoom = 306;

    private static readonly TutorialStatus[] TopUps =
        [TutorialStatus.AdditionalOttawaRewardClaimed, TutorialStatus.AdditionalVancouverRewardClaimed];

    public static List<CurrencyReward> GetAdditionalTutorialRewardsForCity()
    {
        var shortfall = MultiplayerSettings.TutorialCoinsThreshold - CoinsSystem.Wallet.Balance;
        return shortfall < DONT_GIVE_COINS_REWARD_IF_DIFFERENCE_BELOW ? [] : [new CurrencyReward(RewardType.Coins, shortfall)];
    }

    /// <summary>Dressing for a competition: the room with its requirements and the way in, and without the tabs.</summary>
    public static Node Build()
    {
        var back = Kit.BackButton(BackToMap).At(Anchor.TopLeft, Theme.Gap, -Theme.Gap);
        var bars = new Insets(Top: TopBar.TopBarHeight, Bottom: ScreenSafeAreaHelper.BottomNotchHeight());
        return BuildScene(
                Catalogue.PlayerLook,
                SceneParts.TopBar,
                bars,
                ProceedToEnterCompetition.Build(),
                back,
                Kit.Layers(CompetitionInfoRow.Build()).Fill(new Insets(Top: Theme.Gap - TopBar.TopBarHeight, Right: BellRoom)),
                DressupRequirements.Build().At(Anchor.TopLeft, Theme.Gap, -Theme.Gap))
            .With(new ActivateIfTutorialState(back, TutorialStatus.AfterFirstCompetitionEntered))
            .With(new DressupSceneController());
    }

    /// <summary>Dressing for its own sake.</summary>
    public static Node BuildRoom()
    {
        // The requirements of a competition that she has left are no filters here.
        CompetitionObject.Current = null;
        return BuildScene(Catalogue.RoomLook, SceneParts.TopBar | SceneParts.BottomBar, StandardScene.BarInsets, enterButton: null);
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

    /// <param name="bars">What the model and the pickers keep clear of.</param>
    /// <param name="extras">Further controls, placed in the room between the top bar and the pickers.</param>
    private static Node BuildScene(
        LoadoutObject look,
        SceneParts parts,
        Insets bars,
        Node? enterButton,
        params IEnumerable<Node> extras)
    {
        var model = new DressupMavette();
        var floor = bars.Bottom + BottomPanelScroller.Height;
        var actions = Kit.Column(16, Kit.Row(16, OpenShoppingCartButton.Build(), RemoveClothesButton.Build(model)), enterButton);
        var controls = Kit.Layers(
        [
            .. extras,
            ClothingAlternativesController.Build().At(Anchor.TopRight, -Theme.Gap, -ControlsTop),
            actions.Aligned(Align.End).FitContent().At(Anchor.BottomRight, -Theme.Gap, Theme.Gap),
        ]);
        return StandardScene.Build(
            parts,
            BuildStage(model, look, bars with { Bottom = floor - FloorOverlap }),
            TransitionCanvasController.Build(Theme.Paper, BackgroundFadeTime),
            controls.Named("Controls").Fill(new Insets(Top: TopBar.TopBarHeight, Bottom: floor)).With(new HiddenBehindSideMenus()),
            ClothingFilterMenuController.Build(floor),
            BottomPanelScroller.Build(bars.Bottom),
            ShoppingCartMenuController.Build(bars.Bottom),
            Notifications.BuildSlim().With(new HiddenBehindSideMenus()));
    }

    // The stage reaches above the screen by as much as the camera rises for the cart.
    private static Node BuildStage(DressupMavette model, LoadoutObject look, Insets margin)
    {
        var world = LookStage.Build(model, out var stage).Fill(new Insets(Top: -ShoppingCartMenuController.Lift)).With(new CameraLimiter());
        stage.Margin = margin with { Left = SideRoom, Right = SideRoom, Top = margin.Top + ShoppingCartMenuController.Lift };
        var camera = new DressupCamera(world);
        return Kit.Layers(world)
            .Named("Stage")
            .Fill()
            .With(camera)
            .With(new CameraMovementLimiter(camera))
            .With(new BackgroundController(stage))
            .With(new CurrentLoadout(look));
    }
}
