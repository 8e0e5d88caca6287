namespace Vorlique.Game.Core;

/// <summary>Shows one short message at a time; a new one replaces the last.</summary>
public static class ToastSystem
{
    public const string PREFAB_NAME = "ToastMessagePrefab";

    private static ToastMessageView? currentView;

    /// <param name="center">Where on the stage it comes to rest, if not above the bottom bar.</param>
    public static void Show(string message, Vector2? center = null)
    {
        Hide();
        var toast = Templates.Build(PREFAB_NAME);
        (BaseScene.Instance?.GetOverlayCanvas() ?? Stage.Root).AddChild(toast);
        currentView = toast.Get<ToastMessageView>();
        currentView?.Setup(message, center);
    }

    public static void Hide() => currentView?.Node.Destroy();
}
