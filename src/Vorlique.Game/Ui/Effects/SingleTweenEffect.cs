namespace Vorlique.Game.Ui;

/// <summary>A component that runs one tween at a time and leaves the other tweens of its node alone.</summary>
public abstract class SingleTweenEffect : Component
{
    private int animationID;

    public bool Active => Tween.IsRunning(animationID);

    public void Cancel() => Tween.Cancel(animationID);

    /// <summary>Takes the place of the running tween.</summary>
    protected Tween Play(Tween tween)
    {
        Cancel();
        animationID = tween;
        return tween;
    }
}
