/*
 * Holds the base class's reaction to the Finish status back for ten seconds, with the box hidden
 * until then. Other statuses are not passed on.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>Points a player who has looked for a while back to the map.</summary>
public sealed class TrendsSceneToMapTutorialHint(TutorialHintBox box) : TutorialHint(ActiveOnState, box)
{
    private const TutorialStatus ActiveOnState = TutorialStatus.Finish;
    private const float AppearAfterSeconds = 10;

    private int? animationID;

    public static Node Build() => Kit.Layers(TutorialHintBox.Build(out var box, "Inspired? Your turn!", arrowPosition: 252).Hidden())
        .Named("MapHint")
        .With(new TrendsSceneToMapTutorialHint(box));

    protected override void OnTutorialStatusChanged(TutorialStatus status)
    {
        if (status == ActiveOnState)
        {
            // The kept id makes this happen once: hearing the same status again neither restarts
            // the wait nor adds a second one.
            animationID ??= Tween.Delay(Node, AppearAfterSeconds, () => base.OnTutorialStatusChanged(status));
        }
    }
}
