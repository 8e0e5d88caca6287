/*
 * Declares the hub's events for scene changes, fades, popups and suspicious activity, each paired
 * with a method that raises it at once on the caller's stack.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string> OnBeginLoadScene = new();
    public static readonly GameEvent OnLastFrameBeforeNewScene = new();
    /// <summary>
    /// Left out of the reset, so even handlers added with plain Subscribe stay until they
    /// unsubscribe.
    /// </summary>
    public static readonly GameEvent<TransitionControllerEventArgs> OnPerformFadeIn = new(survivesReset: true);
    public static readonly GameEvent<Popup, bool> OnPopupOpenedStateChanged = new();
    public static readonly GameEvent<string> OnSuspiciousUserActivityRegistered = new();

    public static void BeginLoadScene(string sceneName) => OnBeginLoadScene.Raise(sceneName);

    public static void LastFrameBeforeNewScene() => OnLastFrameBeforeNewScene.Raise();

    public static void PerformFadeIn(TransitionControllerEventArgs eventArgs) => OnPerformFadeIn.Raise(eventArgs);

    /// <summary>
    /// False can come without an earlier true: a popup destroyed by its own onOpen handler skips
    /// the opening signal but still sends the closing one.
    /// </summary>
    public static void PopupOpenedStateChanged(Popup popup, bool opened) => OnPopupOpenedStateChanged.Raise(popup, opened);

    public static void SuspiciousUserActivityRegistered(string statement) => OnSuspiciousUserActivityRegistered.Raise(statement);
}
