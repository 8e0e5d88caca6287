using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string> OnBeginLoadScene = new();
    public static readonly GameEvent OnLastFrameBeforeNewScene = new();
    public static readonly GameEvent<TransitionControllerEventArgs> OnPerformFadeIn = new(survivesReset: true);
    public static readonly GameEvent<Popup, bool> OnPopupOpenedStateChanged = new();
    public static readonly GameEvent<ScreenOrientation> OnScreenOrientationChanged = new();
    public static readonly GameEvent<string> OnSuspiciousUserActivityRegistered = new();
    public static readonly GameEvent<bool> OnContextualMenuOpenClose = new();
    public static readonly GameEvent OnToggleContextualMenuRequested = new();
    public static readonly GameEvent<string> OnActionableNotificationClicked = new();
    public static readonly GameEvent OnNotificationShowHideClicked = new();
    public static readonly GameEvent OnAfterAppReviewPopupShown = new();
    public static readonly GameEvent<bool> RateGameDecision = new();

    public static void BeginLoadScene(string sceneName) => OnBeginLoadScene.Raise(sceneName);

    public static void LastFrameBeforeNewScene() => OnLastFrameBeforeNewScene.Raise();

    public static void PerformFadeIn(TransitionControllerEventArgs eventArgs) => OnPerformFadeIn.Raise(eventArgs);

    public static void PopupOpenedStateChanged(Popup popup, bool opened) => OnPopupOpenedStateChanged.Raise(popup, opened);

    public static void ScreenOrientationChanged(ScreenOrientation newOrientation) => OnScreenOrientationChanged.Raise(newOrientation);

    public static void SuspiciousUserActivityRegistered(string statement) => OnSuspiciousUserActivityRegistered.Raise(statement);

    public static void ContextualMenuOpenClose(bool opening) => OnContextualMenuOpenClose.Raise(opening);

    public static void RequestToggleContextualMenu() => OnToggleContextualMenuRequested.Raise();

    public static void ActionableNotificationClicked(string name) => OnActionableNotificationClicked.Raise(name);

    public static void NotificationShowHideClicked() => OnNotificationShowHideClicked.Raise();

    public static void AfterAppReviewPopupShown() => OnAfterAppReviewPopupShown.Raise();

    public static void OnRateGameDecisionMade(bool value) => RateGameDecision.Raise(value);
}
