/*
 * Shows the swipe hint and takes it away at the first change of the front card. It listens to the
 * same event that makes the scene refill the card, then shrinks to nothing and switches its node
 * off.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>Says that the cards can be swiped, until one has been.</summary>
public sealed class TrendsSwipeTutorialHint(SwipableLooksController swipableLooksController, TutorialHintBox box)
    : TutorialHint(TutorialStatus.Finish, box)
{
    private const float ShrinkSeconds = 0.35f;

    public static Node Build(SwipableLooksController stack) =>
        Kit.Layers(TutorialHintBox.Build(out var box, "Swipe for more looks!", arrowPosition: 90))
            .Named("SwipeHint")
            .With(new TrendsSwipeTutorialHint(stack, box));

    protected override void OnEnable()
    {
        this.Listen(swipableLooksController.OnFrontSwipableLookChanged, ShrinkAway);
        base.OnEnable();
    }

    /// <summary>
    /// Stops a shrinking still under way, so that its last step does not run on a node that is
    /// already off.
    /// </summary>
    protected override void OnDisable() => Tween.CancelAll(Node);

    private void ShrinkAway() => Node.ScaleTo(0, ShrinkSeconds).Eased(Ease.InBack).Then(() => Node.Active = false);
}
