/*
 * Corrects the camera in each late frame while active, after other movement has been applied.
 * LimitBoundaries takes the limiter and the panels cached by FindReferences, works out which part
 * of the screen is uncovered and shifts each axis through Limit. A change of background renews the
 * cache, and opening the cart suspends the correction until shortly after it closes.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Dressup;

/// <summary>Keeps the part of the screen that no panel hides inside the limiter's rectangle. It rests while the cart is open.</summary>
public sealed class CameraMovementLimiter(DressupCamera camera) : Component
{
    private const float ResumeDelay = 0.25f;

    private CameraLimiter? cameraLimiter;
    private List<CameraBoundsBlocker> cameraBoundsBlockers = [];
    private int resuming;

    public bool IsActive { get; private set; } = true;

    /// <summary>Where the camera goes along one axis: back by the overshoot, or to 0 when the view pokes out at both ends.</summary>
    public static float Limit(float position, (float Min, float Max) visible, (float Min, float Max) limits) =>
        (limits.Min > visible.Min, limits.Max < visible.Max) switch
        {
            (true, true) => 0,
            (true, false) => position + limits.Min - visible.Min,
            (false, true) => position + limits.Max - visible.Max,
            _ => position,
        };

    public void FindReferences()
    {
        // Inactive panels are collected too, so that one opened later counts without a new search.
        cameraBoundsBlockers = [.. Stage.Root.FindAll<CameraBoundsBlocker>(includeInactive: true)];
        cameraLimiter = Stage.FindAll<CameraLimiter>().MaxBy(limiter => limiter.Priority);
    }

    public void LimitBoundaries()
    {
        // A missing or destroyed limiter only triggers a search; the correction waits for the next
        // call.
        if (!cameraLimiter.Exists())
        {
            FindReferences();
            return;
        }

        // The panel reaching furthest in wins on each side. On a screen 1000 wide, panels starting
        // at 0.75 and 0.9 leave 0 to 750 visible; with limits from 20 to 900, the camera moves by
        // 20.
        var right = cameraBoundsBlockers.Select(blocker => blocker.FindMinViewPortX()).DefaultIfEmpty(1).Min();
        var bottom = cameraBoundsBlockers.Select(blocker => blocker.FindMinViewPortY()).DefaultIfEmpty(0).Max();
        var limits = cameraLimiter.Node.WorldRect;
        camera.Position = new Vector2(
            Limit(camera.Position.X, (0, right * Screen.Width), (limits.Left, limits.Right)),
            Limit(camera.Position.Y, (bottom * Screen.Height, Screen.Height), (limits.Bottom, limits.Top)));
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnCurrentBackgroundChanged, _ => FindReferences());
        this.Listen(EventManager.OnShoppingCartMenuOpenClose, OnCartOpenClose);
    }

    protected override void OnLateFrame()
    {
        if (IsActive)
        {
            LimitBoundaries();
        }
    }

    private void OnCartOpenClose(bool opening)
    {
        // Cancels a pending resume, so that reopening the cart within the delay doesn't switch the
        // limiter back on.
        Tween.Cancel(resuming);
        if (opening)
        {
            IsActive = false;
        }
        else
        {
            resuming = Tween.Delay(Node, ResumeDelay, () => IsActive = true);
        }
    }
}
