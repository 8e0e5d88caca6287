using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>Shows one short message at a time; a new one replaces the last.</summary>
public static class ToastSystem
{
    public const string PREFAB_NAME = "ToastMessagePrefab";

    private static ToastMessageView? currentView;

    /// <param name="height">How far above the screen's bottom it comes to rest.</param>
    public static void Show(string message, float height = BottomMenu.Height + 16)
    {
        currentView?.Node.Destroy();
        var toast = Templates.Build(PREFAB_NAME);
        (BaseScene.Instance?.GetOverlayCanvas() ?? Stage.Root).AddChild(toast);
        currentView = toast.Get<ToastMessageView>();
        currentView?.Setup(message, height);
    }
}
