namespace Vorlique.Game.Core;

/// <summary>Shows one short message at a time; a new one replaces the last.</summary>
public static class ToastSystem
{
    public const string PREFAB_NAME = "ToastMessagePrefab";

    private static ToastMessageView? currentView;

    /// <param name="depth">How far below the screen's top it comes to rest.</param>
    public static void Show(string message, float depth = 16)
    {
        currentView?.Node.Destroy();
        var toast = Templates.Build(PREFAB_NAME);
        (BaseScene.Instance?.GetOverlayCanvas() ?? Stage.Root).AddChild(toast);
        currentView = toast.Get<ToastMessageView>();
        currentView?.Setup(message, depth);
    }
}
