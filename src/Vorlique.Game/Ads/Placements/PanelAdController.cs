/*
 * Keeps asking for a panel ad until one can be shown. With autoShow, the first frame calls Show;
 * while the state is STATE_WAITING, OnFrame calls it again each frame. Once the panel is requested
 * the polling stops, and Hide ends it as well.
 */
namespace Vorlique.Game.Ads;

/// <summary>Shows the panel ad as soon as one is ready, and hides it when its node goes.</summary>
public sealed class PanelAdController : Component
{
    public const int STATE_DISABLED = 0;
    public const int STATE_WAITING = 1;
    public const int STATE_SHOWING = 2;

    public bool animationOnClose { get; init; }
    public bool autoShow { get; init; } = true;
    public bool autoClose { get; init; } = true;
    public int state { get; private set; } = STATE_DISABLED;

    public void Show()
    {
        if (state == STATE_SHOWING)
        {
            return;
        }

        // Set before the check, so that a panel that is not ready yet leaves the controller
        // waiting and OnFrame tries again.
        state = STATE_WAITING;
        if (AdServices.CanShowAd(AdLocation.KEYWORD_START_PANEL))
        {
            AdServices.ShowAd(AdLocation.KEYWORD_START_PANEL, null);
            state = STATE_SHOWING;
        }
    }

    public void Hide()
    {
        AdServices.HidePanelAd(animationOnClose);
        state = STATE_DISABLED;
    }

    protected override void OnFirstFrame()
    {
        if (autoShow)
        {
            Show();
        }
    }

    protected override void OnFrame()
    {
        if (state == STATE_WAITING)
        {
            Show();
        }
    }

    protected override void OnDestroy()
    {
        if (autoClose)
        {
            Hide();
        }
    }
}
