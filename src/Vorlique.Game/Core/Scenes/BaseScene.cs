using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>The root of every scene and the host of its popups. Each popup opens at once, on top of its canvas.</summary>
public sealed class BaseScene : Component
{
    private const float BackdropAlpha = 0.85f;
    private const float BackdropFadeTime = 0.15f;

    private static readonly Dictionary<string, PopupCanvas> Canvases = [];

    private readonly Node normalCanvas = new Node("NormalCanvas").Fill();
    private readonly Node overlayCanvas = new Node("OverlayCanvas").Fill();
    private readonly List<Popup> currentPopups = [];

    private BaseScene()
    {
    }

    public static BaseScene? Instance { get; private set; }

    public int CurrentlyOpenedPopups => currentPopups.Count;

    /// <summary>A scene whose normal canvas holds the content.</summary>
    public static Node Build(params IEnumerable<Node?> content) => Build(content, bars: []);

    /// <summary>A scene with bars between its two canvases.</summary>
    public static Node Build(IEnumerable<Node?> content, IEnumerable<Node?> bars)
    {
        var scene = new BaseScene();
        return new Node().With(scene).Holding([scene.normalCanvas.Holding(content), .. bars, scene.overlayCanvas]);
    }

    public static bool Shows<T>()
        where T : Popup => Instance?.GetActivePopupOfType<T>() is not null;

    /// <summary>Opens a popup in the current scene, unless one of its class is open already.</summary>
    public static void OpenOnce<T>(string popupName, Action<T>? onOpened = null, bool closeOnBackgroundClick = true)
        where T : Popup
    {
        if (!Shows<T>())
        {
            Instance?.OpenPopup(popupName, onOpened, closeOnBackgroundClick: closeOnBackgroundClick);
        }
    }

    public Node GetNormalCanvas() => normalCanvas;

    public Node GetOverlayCanvas() => overlayCanvas;

    /// <summary>Opens a popup with its animation. <paramref name="onOpened"/> sets it up before its first frame.</summary>
    public T OpenPopup<T>(
        string popupName,
        Action<T>? onOpened = null,
        bool darkenBackground = true,
        bool fullscreenBlock = true,
        bool closeOnBackgroundClick = true)
        where T : Popup
    {
        var (popup, backdrop) = Place<T>(popupName, fullscreenBlock, closeOnBackgroundClick);
        if (darkenBackground)
        {
            backdrop.FadeTo(BackdropAlpha, BackdropFadeTime);
        }

        Introduce(popup, onOpened);
        return popup;
    }

    /// <summary>Opens a popup without animation; a darkened background is opaque.</summary>
    public void OpenPopupInstantly<T>(
        string popupName,
        Action<T>? onOpened = null,
        bool darkenBackground = true,
        bool fullscreenBlock = true,
        bool closeOnBackgroundClick = true)
        where T : Popup
    {
        var (popup, backdrop) = Place<T>(popupName, fullscreenBlock, closeOnBackgroundClick, animated: false);
        backdrop.Alpha = darkenBackground ? 1 : 0;
        Introduce(popup, onOpened);
    }

    /// <summary>The oldest open popup of a class or of one derived from it. A popup that is closing no longer counts.</summary>
    public T? GetActivePopupOfType<T>()
        where T : Popup => currentPopups.OfType<T>().FirstOrDefault();

    /// <summary>The oldest open popup that was opened by this path.</summary>
    public Popup? GetActivePopup(string popupName) => currentPopups.Find(popup => popup.PopupName == popupName);

    public void CloseNormalCanvasPopups() => CloseAllUnder(normalCanvas);

    public void CloseOverlayCanvasPopups() => CloseAllUnder(overlayCanvas);

    public void CloseAllPopups()
    {
        CloseNormalCanvasPopups();
        CloseOverlayCanvasPopups();
    }

    internal static void RegisterPopup(string path, PopupCanvas canvas, Func<Node> build)
    {
        Templates.Register(path, build);
        Canvases.Add(path, canvas);
    }

    internal void ClosePopupInternal(Popup popup)
    {
        if (popup.AssignedPanel.OrNull() is { } panel)
        {
            Tween.CancelAll(panel);
            panel.FadeTo(0, BackdropFadeTime).Then(panel.Destroy);
        }

        popup.AssignedPanel = null;
        currentPopups.Remove(popup);
    }

    protected override void OnWake() => Instance = this;

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }

    // A popup that is built into the scene, like a city's list on the map, was never opened and could not be opened again.
    private static void CloseAllUnder(Node canvas) =>
        canvas.FindAll<Popup>().Where(popup => popup.PopupName != "").ToList().ForEach(popup => popup.Close());

    // The popup is built first, so that a faulty template leaves no backdrop behind to block the screen.
    private (T Popup, Graphic Backdrop) Place<T>(string popupName, bool blocks, bool closesOnClick, bool animated = true)
        where T : Popup
    {
        var root = Templates.Build(popupName);
        var popup = root.Get<T>() ?? throw new InvalidOperationException($"\"{popupName}\" has no {typeof(T).Name} at its root.");
        root.Get<Animator>()?.Enabled = animated;

        var backdrop = new Box(Theme.Shade.WithAlpha(0)) { BlocksPointer = blocks };
        var panel = new Node("Panel").Fill().With(backdrop);
        if (blocks && closesOnClick)
        {
            panel.Add(new Button(popup.Close));
        }

        (popup.PopupName, popup.AssignedPanel) = (popupName, panel);
        (Canvases[popupName] == PopupCanvas.Normal ? normalCanvas : overlayCanvas).Holding(panel, root);
        return (popup, backdrop);
    }

    private void Introduce<T>(T popup, Action<T>? onOpened)
        where T : Popup
    {
        onOpened?.Invoke(popup);
        if (popup.Exists() && !popup.Closing)
        {
            currentPopups.Add(popup);
        }
    }
}
