using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tutorial;

/// <summary>
/// Leads through one scene until the tutorial ends. It goes by what is on screen more than by the checkpoint,
/// so it finds the way again wherever the player has strayed or restarted.
/// </summary>
public abstract class TutorialGuide : Component
{
    protected const float HandLength = 170;

    /// <summary>How long a cue must hold before it shows, which lets panels and the camera come to rest.</summary>
    private const float SettleTime = 0.5f;
    private const float BubbleGap = 32;
    private const float FingerRoom = 64;

    private readonly Node spot = new Node("Pointer").Hidden();
    private readonly PlaceTutorialPointerAtPosition pointer = new();
    private TutorialHintBox hintBox = null!;
    private TutorialPointerOrientation? orientation;
    private Cue? candidate;
    private Cue? shown;
    private float heldFor;

    /// <summary>The guide's layer, to lie over everything else in its scene.</summary>
    public Node Build() => Kit.Layers(TutorialHintBox.Build(out hintBox).Hidden(), spot.With(pointer)).Named("Guide").Fill().With(this);

    /// <summary>The rose button under a component.</summary>
    protected static Node? MainButtonOf(Component? panel) =>
        panel?.Node.FindAll<ButtonLook>().FirstOrDefault(look => look.Kind == ButtonKind.Main)?.Node;

    /// <summary>What could be said now, the most pressing first. The first whose target is within reach is shown.</summary>
    protected abstract IEnumerable<Cue> Cues(Node scene);

    /// <summary>Called as a cue comes on screen.</summary>
    protected virtual void OnShown(Cue cue)
    {
    }

    protected override void OnLateFrame()
    {
        Node.Active = TutorialState.IsTutorialActive();
        var cue = Node.Active && !IsInterrupted() ? Cues(Node.Parent!).FirstOrDefault(IsWithinReach) : null;
        (candidate, heldFor) = (cue, cue == candidate ? heldFor + Clock.Delta : 0);
        Show(heldFor >= SettleTime ? cue : null);
        if (shown is { Target: { } target })
        {
            PlaceBubble(shown, target.VisibleRect);
            PlaceFinger(shown, target.VisibleRect);
        }
    }

    // A popup speaks for itself, except for the spotlight, which has no words.
    private static bool IsInterrupted() =>
        Transition.IsBusy
        || BaseScene.Instance is not { } scene
        || scene.CurrentlyOpenedPopups > (scene.GetActivePopupOfType<TutorialOverlayPopup>() is null ? 0 : 1);

    private static bool IsWithinReach(Cue cue) =>
        cue.Target is { ActiveOnStage: true } target
        && (cue.IsRemark ? !target.VisibleRect.IsEmpty : CanTap(target));

    private static bool CanTap(Node target) =>
        target.Get<IClickHandler>() is not { Interactable: false } && Pointer.HitTest(target.WorldRect.Center)?.IsWithin(target) == true;

    private void Show(Cue? cue)
    {
        if (cue == shown)
        {
            return;
        }

        shown = cue;
        (hintBox.Node.Active, spot.Active) = (cue is { Text: not "" }, cue is { IsRemark: false });
        if (cue is not null)
        {
            hintBox.Message = cue.Text;
            OnShown(cue);
        }
    }

    private void PlaceBubble(Cue cue, Rect target)
    {
        var right = (cue.LeftOf?.WorldRect.Left ?? Screen.Size.X) - Theme.Gap;
        hintBox.FitInto(right - Theme.Gap);
        var half = hintBox.GetSizeDelta() / 2;
        var x = MathF.Max(half.X + Theme.Gap, MathF.Min(target.Center.X, right - half.X));
        var clear = cue.Around?.WorldRect ?? target;
        var lowest = MathF.Min(clear.Bottom, target.Bottom - (cue.IsRemark ? 0 : FingerRoom));
        var y = cue.Below ? lowest - BubbleGap - half.Y : clear.Top + BubbleGap + half.Y;
        if (Notifications.Instance?.Area is { } notices && notices.Overlaps(Rect.Around(new Vector2(x, y), 2 * half)))
        {
            y = MathF.Min(notices.Bottom, target.Bottom - FingerRoom) - BubbleGap - half.Y;
        }

        y = MathF.Max(y, BottomMenu.BottomMenuHeight + half.Y);
        hintBox.Node.WorldPosition = new Vector2(x, y);
        var tipAngle = float.RadiansToDegrees(MathF.Acos(Math.Clamp((target.Center.X - x) / (2 * half.X), -0.4f, 0.4f)));
        var isBelow = y < target.Center.Y;
        hintBox.ArrowPosition = isBelow ? tipAngle : -tipAngle;

        // From further off, the tip would point at whatever lies between. The finger shows the way.
        hintBox.HasTip = (isBelow ? target.Bottom - y : y - target.Top) < half.Y + BubbleGap + Theme.TapSize;
    }

    // On a small control's middle. Else beside the text and price or, where that would push the hand off screen, under them.
    private void PlaceFinger(Cue cue, Rect target)
    {
        var isSmall = cue.Target!.Width < 1.5f * HandLength;
        var fromAbove = isSmall ? cue.LeftOf?.WorldRect.Bottom > target.Center.Y + HandLength : target.Bottom < HandLength / 2;
        var quarter = isSmall ? Vector2.Zero : target.Size / 4;
        var beside = 1.5f * quarter.X;
        var across = Math.Clamp(Screen.Size.X - HandLength - target.Center.X, -quarter.X, beside);
        var (side, offset) = cue.FromLeft ? (TutorialPointerOrientation.Left, new Vector2(-beside, 0))
            : fromAbove ? (TutorialPointerOrientation.TopRight, new Vector2(-quarter.X, quarter.Y))
            : (TutorialPointerOrientation.BottomRight, new Vector2(across, across < beside ? -quarter.Y : 0));
        spot.WorldPosition = target.Center + offset;
        if (side != orientation)
        {
            orientation = side;
            pointer.Setup(spot, TutorialPointerType.Finger, TutorialState.TutorialSequence, Vector2.Zero, side);
        }
    }
}
