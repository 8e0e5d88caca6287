/*
 * Cycles through Rest, Rise and Fall, each started by the end of the one before, until disabling
 * cancels the current step. With the default times a full cycle takes 7 + 1 + 1 = 9 seconds.
 */
namespace Vorlique.Game.Ui;

/// <summary>Makes its node hop now and then, to draw the eye.</summary>
public sealed class NotificationAnimation : SingleTweenEffect
{
    public Ease UpCurve { get; init; } = Ease.OutQuad;
    public float UpTime { get; init; } = 1;
    public Vector2 UpPosition { get; init; }
    public Ease DownCurve { get; init; } = Ease.OutBounce;
    public float DownTime { get; init; } = 1;
    public Vector2 DownPosition { get; init; }
    public float Cooldown { get; init; } = 7;
    public bool RandomizeStart { get; init; } = true;

    protected override void OnEnable()
    {
        // Disabling can stop a hop in mid-air, so each start puts the node back down.
        Node.Position = DownPosition;
        // A random first wait keeps several nodes enabled together from hopping in step.
        Rest(RandomizeStart ? Dice.Range(0, Cooldown) : Cooldown);
    }

    protected override void OnDisable() => Cancel();

    private void Rest(float seconds) => Play(Tween.Delay(Node, seconds, Rise));

    private void Rise() => Play(Node.MoveTo(UpPosition, UpTime)).Eased(UpCurve).Then(Fall);

    private void Fall() => Play(Node.MoveTo(DownPosition, DownTime)).Eased(DownCurve).Then(() => Rest(Cooldown));
}
