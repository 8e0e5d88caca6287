/*
 * Grows a finger or arrow on a target node while the tutorial status is in a given list, and
 * shrinks it away otherwise. Setup and each status change lead to Apply, which either calls
 * PlaceOn or dismisses the pointer, while OnFrame keeps it in front of its siblings. BuildPointer
 * makes the node and is reached through Templates, so the name from TemplateOf must be registered
 * before a pointer is first placed.
 */
namespace Vorlique.Game.Ui;

public enum TutorialPointerType
{
    Finger = 0,
    Arrow = 1,
}

public enum TutorialPointerAnimationType
{
    Loop = 0,
    Manual = 1,
}

/// <summary>The side that a pointer comes from. The values are its rotation in degrees.</summary>
public enum TutorialPointerOrientation
{
    Left = -90,
    BottomRight = 45,
    TopRight = 130,
}

/// <summary>Keeps a pointer on a node while the tutorial stands at one of some checkpoints.</summary>
public sealed class PlaceTutorialPointerAtPosition : Component
{
    public const string ANIM_PREFIX = "TutorialFingerTap";
    private const string LoopClip = ANIM_PREFIX + nameof(TutorialPointerAnimationType.Loop);
    private const string StillClip = "Empty";
    private const float GrowTime = 0.25f;
    private const float ShrinkTime = 0.55f;

    private Node? target;
    private TutorialPointerType pointerType = TutorialPointerType.Arrow;
    private TutorialPointerOrientation orientation = TutorialPointerOrientation.BottomRight;
    private IReadOnlyList<TutorialStatus> states = [];
    private Vector2 offset;
    private Node? finger;

    public TutorialPointerAnimationType AnimationType { get; init; }

    public static string TemplateOf(TutorialPointerType type) => $"Tutorial/{type}";

    /// <summary>A pointer that points up at its own position, and taps there.</summary>
    public static Node BuildPointer(Picture picture)
    {
        var ripple = new Node("Ripple").Square(120).Filled(Theme.White.WithAlpha(0.4f), Box.Round).Bordered(Theme.Rose, 6);
        var hand = Kit.Art(picture).Sized(132, 176).Set(node => node.Pivot = new Vector2(0.4f, 0.97f));
        // Keys are time and value: the hand reaches the tapped point at 0.35 seconds, rests until
        // 0.55 and is back at its start at 1.1, while the ripple spreads and fades out by 1.
        var tap = new Clip(LoopClip, 1.1f) { Loops = true }
            .Track(y => hand.Y = y, (0, -40), (0.35f, 0), (0.55f, 0), (1.1f, -40))
            .Track(scale => ripple.Scale = new Vector2(scale), (0.3f, 0.2f), (1, 1))
            .Track(opacity => ripple.Opacity = opacity, (0.3f, 0), (0.4f, 1), (1, 0));
        var still = new Clip(StillClip, 0).Track(_ => (hand.Y, ripple.Opacity) = (0, 0), (0, 0));
        return Kit.Layers(ripple, hand).With(new Animator(tap, still)).Set(node => node.IgnoresPointer = node.IgnoresLayout = true);
    }

    public void Setup(
        Node? target,
        TutorialPointerType pointerType,
        IReadOnlyList<TutorialStatus> states,
        Vector2 offset,
        TutorialPointerOrientation orientation)
    {
        (this.target, this.pointerType, this.states, this.offset, this.orientation) = (target, pointerType, states, offset, orientation);
        // Applied at once, because the current status may already match and no further change need
        // come.
        Apply(TutorialState.TutorialStatus);
    }

    protected override void OnEnable() => this.FollowTutorial(Apply);

    protected override void OnFrame()
    {
        // The last child is the front one; the pointer moves only when another node has taken that
        // place.
        if (finger.OrNull() is { Parent.Children: [.., var front] } pointer && front != pointer)
        {
            pointer.BringToFront();
        }
    }

    private void Apply(TutorialStatus status)
    {
        if (states.Contains(status) && target.OrNull() is { } parent)
        {
            PlaceOn(parent);
        }
        else if (finger.OrNull() is { } leaving)
        {
            // Ends a growth that is still running, so that it does not work against the shrinking.
            Tween.CancelAll(leaving);
            leaving.ScaleTo(0, ShrinkTime).Eased(Ease.InBack).Then(leaving.Destroy);
            // Forgotten before the shrinking ends, so a checkpoint that matches in the meantime
            // builds a new pointer instead of taking one about to be destroyed.
            finger = null;
        }
    }

    private void PlaceOn(Node parent)
    {
        // A live pointer is only moved and turned; growing from zero is for a new one.
        if (finger.OrNull() is not { } pointer)
        {
            pointer = finger = Templates.Build(TemplateOf(pointerType));
            pointer.Scale = Vector2.Zero;
            pointer.ScaleTo(1, GrowTime).Eased(Ease.InOutSine);
        }

        pointer.SetParent(parent);
        (pointer.LocalPosition, pointer.Rotation) = (offset, (int)orientation);
        pointer.Get<Animator>()?.Play(AnimationType == TutorialPointerAnimationType.Loop ? LoopClip : StillClip);
    }
}
