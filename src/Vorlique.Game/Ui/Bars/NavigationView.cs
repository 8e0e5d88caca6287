using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A tab or a menu button. It knows whether it is locked or in focus, and is redrawn as popups come and go.</summary>
/// <param name="scenes">Where it is in focus. One without any overrides <see cref="InFocus"/> to follow its popup.</param>
public abstract class NavigationView(string title, Picture picture, string[] scenes) : Component
{
    public bool InFocusBasedOnScene => scenes.Length > 0;

    /// <summary>Hidden until a view shows it.</summary>
    protected NotificationIndicator NotificationIndicator { get; private set; } = null!;

    protected string Title => title;

    private protected Image Icon { get; } = new(picture);

    private protected Node LockObject { get; } = Kit.Emblem(Icons.Lock, 44, Theme.Ink, Theme.Gold).Named("Lock");

    /// <summary>How many tabs and menu buttons are in focus because their popup is open.</summary>
    public static int GetNonSceneInFocusButtonCount() =>
        Enumerable.Concat<NavigationView>(BottomMenu.Instance?.Buttons ?? [], ContextualMenu.Instance?.Buttons ?? [])
            .Count(view => !view.InFocusBasedOnScene && view.InFocus());

    public virtual bool IsLocked() => false;

    public virtual bool InFocus() => IsSceneInFocus(scenes);

    public virtual bool CanClick() => !Transition.IsBusy;

    /// <summary>Called for a press while <see cref="CanClick"/> holds and nothing is locked.</summary>
    public abstract void OnButtonClick();

    /// <summary>Redraws the view.</summary>
    public abstract void Setup();

    /// <summary>The player is in one of the scenes, and no view's popup lies over it to take the highlight.</summary>
    protected static bool IsSceneInFocus(params string[] sceneNames) =>
        SceneNames.IsCurrentScene(sceneNames) && GetNonSceneInFocusButtonCount() == 0;

    protected static bool IsOpen(string popupName) => BaseScene.Instance?.GetActivePopup(popupName) is not null;

    /// <summary>Changes to a scene or, for a player who is there already, clears the popups and the menu away.</summary>
    protected static void GoTo(string sceneName)
    {
        if (SceneNames.IsCurrentScene(sceneName))
        {
            BaseScene.Instance?.CloseAllPopups();
            ContextualMenu.Instance?.Close();
        }
        else
        {
            Transition.LoadScene(sceneName);
        }
    }

    /// <summary>Opens the popup in place of all others. One that is open closes, or comes out from under the menu.</summary>
    protected static void TogglePopup(string popupName, bool withBackdrop)
    {
        var open = BaseScene.Instance?.GetActivePopup(popupName);
        if (open is null)
        {
            BaseScene.Instance?.CloseAllPopups();
            BaseScene.Instance?.OpenPopup<Popup>(popupName, null, withBackdrop, withBackdrop, closeOnBackgroundClick: false);
        }
        else if (ContextualMenu.Instance is { IsOpen: true } menu)
        {
            menu.Close();
        }
        else
        {
            open.Close();
        }
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPopupOpenedStateChanged, OnPopupOpenedStateChanged);
        this.Listen(TutorialState.OnTutorialStatusChanged, _ => Setup());
        Setup();
    }

    /// <summary>Called for a press on a locked view, to say what opens it.</summary>
    protected virtual void ExplainLock()
    {
    }

    protected virtual void OnPopupOpenedStateChanged(Popup popup, bool opened) => Setup();

    private protected Node BuildIcon(float size) => Kit.Layers(
            LockObject.CenteredOn(Anchor.BottomRight, -8, 8),
            Ui.NotificationIndicator.Build().Bind(out NotificationIndicator indicator).CenteredOn(Anchor.TopRight, 8, -4).Hidden())
        .With(Icon)
        .Square(size)
        .Set(_ => NotificationIndicator = indicator);

    private protected Node Attach(Node root) => root.Named(title).With(this).Tappable(
        () =>
        {
            if (CanClick() && IsLocked())
            {
                ExplainLock();
            }
            else if (CanClick())
            {
                OnButtonClick();
            }
        },
        Sound.PopupOpenButton);
}
