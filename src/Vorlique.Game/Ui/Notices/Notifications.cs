using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A scene's notification centre: the list, its bell and the count on the bell.</summary>
public sealed partial class Notifications : SceneSingleton<Notifications>
{
    private const float BadgeDelayAfterShop = 0.4f;

    private static bool wasPreviouslyOpened = true;

    private readonly NotificationHolder notificationHolder = new();
    private NotificationIndicator badge = null!;
    private Popup? popupThatDisabledNotifications;
    private int previousNotificationCount;

    /// <summary>Raised as a scene's list is first filled, for features that build their rows from their own state.</summary>
    public static event Action<Notifications>? OnFilling;

    public NotificationHolder Holder => notificationHolder;

    /// <summary>Only what is new opens the list in this scene, and the next scene finds it as the one before left it.</summary>
    public bool StartsClosed { get; set; }

    private bool ShowsRows => notificationHolder.Active && notificationHolder.GetActiveChildrenCount() > 0;

    /// <summary>Whether the open list lies over any of an area of the stage.</summary>
    public bool Covers(Rect area) => ShowsRows && tray.WorldRect.Overlaps(area);

    public void Show()
    {
        scroll.NormalizedPosition = 1;
        notificationHolder.Enable();
    }

    public void Hide() => notificationHolder.Disable();

    /// <summary>Opens the list later, if the player is still in this scene and it is closed by then.</summary>
    public void ShowAfter(float seconds) => Tween.Delay(Node, seconds, () =>
    {
        if (!notificationHolder.Active)
        {
            Show();
        }
    });

    public void OnButtonClick()
    {
        EventManager.NotificationShowHideClicked();
        if (notificationHolder.Active)
        {
            Hide();
        }
        else if (notificationHolder.GetActiveChildrenCount() > 0)
        {
            Show();
        }
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPopupOpenedStateChanged, OnPopupOpenedStateChanged);
        Tween.Delay(Node, 0, Initialize);
    }

    // The pointer is watched rather than caught, so that the press that folds the list still reaches what it was meant for.
    protected override void OnFrame()
    {
        if (ShowsRows && Pointer.WentDown && Pointer.HitTest(Pointer.Position)?.IsWithin(Node) != true)
        {
            Hide();
        }

        tray.Opacity = Maths.Clamp01(tray.Opacity + (ShowsRows ? 1 : -1) * Clock.Delta / Theme.Quick);
    }

    protected override void OnDisable()
    {
        notificationHolder.OnChildrenCountChanged -= OnNotificationCountChanged;
        Tween.CancelAll(Node);
        wasPreviouslyOpened = notificationHolder.Active || (StartsClosed && wasPreviouslyOpened);
    }

    private void Initialize()
    {
        ShowRemainingNotifications();
        OnFilling?.Invoke(this);

        var guidesTutorial = TutorialState.IsTutorialActive()
            && !SceneNames.IsCurrentScene(SceneNames.ROOM_SCENE_NAME, SceneNames.DRESSUP_SCENE_NAME);
        if (!StartsClosed && (wasPreviouslyOpened || guidesTutorial))
        {
            notificationHolder.SetEnabled();
        }
        else
        {
            notificationHolder.SetDisabled();
        }

        RefreshBadge();
        previousNotificationCount = notificationHolder.GetActiveChildrenCount();
        notificationHolder.OnChildrenCountChanged += OnNotificationCountChanged;
    }

    private void OnNotificationCountChanged(int currentCount)
    {
        if (currentCount > previousNotificationCount)
        {
            Show();
        }

        RefreshBadge();
        previousNotificationCount = currentCount;
    }

    private void RefreshBadge() =>
        badge.ShowCount(popupThatDisabledNotifications is null ? notificationHolder.GetActiveChildrenCount() : 0);

    private void OnPopupOpenedStateChanged(Popup popup, bool opened)
    {
        if (opened && popup.PopupName == PopupNames.IAP_SHOP_POPUP_NAME && popupThatDisabledNotifications is null)
        {
            popupThatDisabledNotifications = popup;
            RefreshBadge();
            Hide();
        }
        else if (!opened && popup == popupThatDisabledNotifications)
        {
            popupThatDisabledNotifications = null;
            Tween.Delay(Node, BadgeDelayAfterShop, RefreshBadge);
        }
    }
}
