using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A scene's notification centre: the list, its bell and the count on the bell.</summary>
public sealed partial class Notifications : SceneSingleton<Notifications>
{
    private const double BadgeDelayAfterShop = 0.4;
    private const double SecondsBetweenRestatements = 0.5;

    private static bool wasPreviouslyOpened = true;

    private readonly NotificationHolder notificationHolder = new();
    private NotificationIndicator badge = null!;
    private double badgeReturnsAt;
    private double restatementDue;

    public NotificationHolder Holder => notificationHolder;

    /// <summary>Only she opens the list in this scene. News counts on the bell, and opens the list of the next scene.</summary>
    public bool StaysClosed { get; set; }

    private bool ShowsRows => notificationHolder.Active && notificationHolder.GetActiveChildrenCount() > 0;

    /// <summary>What the open list covers of the stage.</summary>
    public Rect? Area => ShowsRows ? tray.WorldRect : null;

    public void Show()
    {
        scroll.NormalizedPosition = 1;
        notificationHolder.Enable();
    }

    public void Hide() => notificationHolder.Disable();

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

    protected override void OnEnable() => this.Listen(EventManager.OnPopupOpenedStateChanged, OnPopupOpenedStateChanged);

    protected override void OnFirstFrame()
    {
        wasPreviouslyOpened |= Restate();
        var guidesTutorial = TutorialState.IsTutorialActive()
            && !SceneNames.IsCurrentScene(SceneNames.ROOM_SCENE_NAME, SceneNames.DRESSUP_SCENE_NAME);
        if (!StaysClosed && (wasPreviouslyOpened || guidesTutorial))
        {
            notificationHolder.SetEnabled();
        }
        else
        {
            notificationHolder.SetDisabled();
        }
    }

    protected override void OnFrame()
    {
        if (Clock.RealTime >= restatementDue)
        {
            restatementDue = Clock.RealTime + SecondsBetweenRestatements;

            // An open list stays where she has scrolled it.
            if (Restate() && !notificationHolder.Active)
            {
                wasPreviouslyOpened = true;
                if (!StaysClosed)
                {
                    Show();
                }
            }
        }

        if (ShowsRows && WasPressedBeside())
        {
            Hide();
        }

        tray.Height = notificationHolder.HeightWithin(maxHeight);
        tray.Opacity = Maths.Clamp01(tray.Opacity + (ShowsRows ? 1 : -1) * Clock.Delta / Theme.Quick);
        badge.ShowCount(Clock.RealTime < badgeReturnsAt ? 0 : notificationHolder.GetActiveChildrenCount());
    }

    protected override void OnDisable() => wasPreviouslyOpened = notificationHolder.Active || (StaysClosed && wasPreviouslyOpened);

    // The pointer is watched rather than caught, so that the press that folds the list still reaches what it was meant for.
    // A press on something that hides the list says nothing about it.
    private bool WasPressedBeside() =>
        Pointer.WentDown
        && Pointer.HitTest(tray.WorldRect.Center)?.IsWithin(Node) == true
        && Pointer.HitTest(Pointer.Position)?.IsWithin(Node) != true;

    private void OnPopupOpenedStateChanged(Popup popup, bool opened)
    {
        if (popup.PopupName == PopupNames.IAP_SHOP_POPUP_NAME)
        {
            badgeReturnsAt = opened ? double.PositiveInfinity : Clock.RealTime + BadgeDelayAfterShop;
            if (opened)
            {
                Hide();
            }
        }
    }
}
