using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>A panel that slides in from the right while the camera moves the model into the room left beside it.</summary>
public abstract class SideMenu : Component
{
    public const float SlideTime = 0.5f;

    protected const float Width = 680;

    private const float Overhang = 64;

    private readonly AppearDisappear appearDisappear = new() { Speed = SlideTime, DisappearedPosition = new Vector2(Width + Overhang, 0) };
    private RaycastCatcher raycastCatcher = null!;

    public bool IsOpen => appearDisappear.VisibilityStatus != Visibility.None;

    /// <summary>Also while it slides away, when its buttons can still be hit.</summary>
    protected bool IsOnScreen => appearDisappear.Node.Active;

    /// <summary>How far the camera rises while the menu is open.</summary>
    protected virtual float CameraLift => 0;

    public void Open()
    {
        // The other menu goes first: closing it sends the camera home.
        CloseOtherMenu();
        appearDisappear.Node.Active = true;
        raycastCatcher.SetActive(true);
        EventManager.RequestCameraAtPosition(new Vector3(Width / 2, CameraLift, 0), SlideTime);
        if (!IsOpen)
        {
            appearDisappear.Appear();
            OnOpenClose(true);
        }
    }

    public void Close()
    {
        raycastCatcher.SetActive(false);
        if (IsOpen)
        {
            appearDisappear.Disappear(() => appearDisappear.Node.Active = false);
            OnOpenClose(false);
            EventManager.RequestCameraAtPosition(Vector3.Zero, SlideTime);
        }
    }

    public void OnToggleMenuRequested() => SetOpen(!IsOpen);

    protected abstract void CloseOtherMenu();

    protected abstract void OnOpenClose(bool opening);

    protected void SetOpen(bool open)
    {
        if (open)
        {
            Open();
        }
        else
        {
            Close();
        }
    }

    /// <param name="bottom">The room that the content leaves beneath it. The paper runs on to the screen's edges.</param>
    protected Node Build(string title, float bottom, params IEnumerable<Node?> content)
    {
        var header = Kit.Row(Kit.Heading(title).AlignedLeft().OneLine().Flexible(), Kit.CloseButton(Close)).Padded(Theme.Gap);
        var panel = Kit.Column(0, [header, .. content])
            .Named(title)
            .Padded(new Insets(Top: TopBar.TopBarHeight, Bottom: bottom))
            .Sized(Width)
            .At(Anchor.Right)
            .Filled(Theme.Paper)
            .Shadowed(Theme.DeepShadow)
            .Solid()
            .With(appearDisappear)
            .With(new CameraBoundsBlocker(Direction.Right))
            .Hidden();
        (panel.AnchorMin, panel.AnchorMax) = (Anchor.BottomRight, Anchor.TopRight);
        appearDisappear.SetDisappeared();
        raycastCatcher = new RaycastCatcher(Color.Clear, Close);
        return Kit.Layers(raycastCatcher.Build(), panel).Named(GetType().Name).Fill().With(this);
    }
}
