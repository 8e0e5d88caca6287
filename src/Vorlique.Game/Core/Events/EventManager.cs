namespace Vorlique.Game.Core;

/// <summary>The hub through which features signal each other. Each area declares its events in a file of its own.</summary>
public static partial class EventManager
{
    public static readonly GameEvent<string> OnBeginLoadScene = new();
    public static readonly GameEvent OnLastFrameBeforeNewScene = new();
    public static readonly GameEvent<TransitionControllerEventArgs> OnPerformFadeIn = new(survivesReset: true);
    public static readonly GameEvent<Popup, bool> OnPopupOpenedStateChanged = new();
    public static readonly GameEvent<string> OnSuspiciousUserActivityRegistered = new();

    public static void BeginLoadScene(string sceneName) => OnBeginLoadScene.Raise(sceneName);

    public static void LastFrameBeforeNewScene() => OnLastFrameBeforeNewScene.Raise();

    public static void PerformFadeIn(TransitionControllerEventArgs eventArgs) => OnPerformFadeIn.Raise(eventArgs);

    public static void PopupOpenedStateChanged(Popup popup, bool opened) => OnPopupOpenedStateChanged.Raise(popup, opened);

    public static void SuspiciousUserActivityRegistered(string statement) => OnSuspiciousUserActivityRegistered.Raise(statement);

    /// <summary>Drops the session's handlers before a relaunch. Those subscribed for good stay.</summary>
    public static void ResetAllEvents() => HubReset.Steps?.Invoke();
}
