using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>
/// The component at the root of every popup. With an <see cref="Animator"/> beside it, its "Close" clip plays before it goes.
/// Overrides of the first frame and of destruction must call the base.
/// </summary>
public class Popup : Component
{
    private const string CloseClip = "Close";

    /// <summary>Raised on the popup's first frame.</summary>
    public event Action? onOpen;

    /// <summary>Raised once, when the popup starts closing, however it was dismissed.</summary>
    public event Action? onClose;

    public bool AdjustForTopNotch { get; init; }

    /// <summary>The backdrop that the host made for this popup, until it is released.</summary>
    public Node? AssignedPanel { get; set; }

    /// <summary>The path by which the popup was opened.</summary>
    public string PopupName { get; internal set; } = "";

    public bool Closing { get; private set; }

    protected virtual Sound CloseSound => Sound.PopupClose;

    /// <summary>Starts closing; only the first call acts.</summary>
    public virtual void Close()
    {
        if (Closing)
        {
            return;
        }

        Closing = true;
        Node.IgnoresPointer = true;
        SoundManager.Instance.Play(CloseSound);
        Log.Guard(onClose);
        BaseScene.Instance?.ClosePopupInternal(this);
        if (Node.Get<Animator>() is { IsRunning: true } animator && animator.Has(CloseClip))
        {
            animator.Play(CloseClip);
            Run(DestroyPopup(animator.Current!.Length));
        }
        else
        {
            Node.Destroy();
        }
    }

    public virtual IEnumerable<Wait> DestroyPopup(float afterTime)
    {
        yield return Wait.Seconds(afterTime);
        Node.Destroy();
    }

    protected override void OnFirstFrame()
    {
        onOpen?.Invoke();
        if (!this.Exists())
        {
            return;
        }

        EventManager.PopupOpenedStateChanged(this, true);
        if (AdjustForTopNotch)
        {
            Node.OffsetMax -= new Vector2(0, ScreenSafeAreaHelper.TopNotchHeight());
        }
    }

    protected override void OnDestroy()
    {
        BaseScene.Instance?.ClosePopupInternal(this);
        EventManager.PopupOpenedStateChanged(this, false);
    }
}
