using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The prize wheel's tab. It opens with Chicago, and wears a badge while there is a token to spend.</summary>
public sealed class BottomMenuWheelOfFortuneNavigationView()
    : BottomMenuBaseNavigationView("Wheel", Icons.Wheel, SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME), IFlyEffectReceivable
{
    public RewardType Receives => RewardType.Tokens;

    /// <summary>Where tokens that were won fly to.</summary>
    public Node ReceiverTransform => Icon.Node;

    public override bool IsLocked() =>
        CityObjectList.All.Any(city => city is { Name: TutorialState.FourthCityName, Locked: true })
        && !SceneNames.IsCurrentScene(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME);

    public override void Setup()
    {
        base.Setup();
        NotificationIndicator.Node.Active = TokensSystem.Wallet.Balance >= 1 && !IsLocked() && !InFocus();
    }

    public override void OnButtonClick() => GoTo(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME);

    protected override void ExplainLock() => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_WHEEL_OF_FORTUNE_POPUP_NAME);

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen(EventManager.OnNewCityUnlocked, _ => Setup());
        this.Listen(TokensSystem.OnTokensUpdated, _ => Setup());
    }
}
