using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Puts the requested background behind the model, under a short fade.</summary>
public sealed class BackgroundController(LookStage stage) : Component
{
    public BackgroundObject? Current { get; private set; }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRequestedBackgroundChange, Change);

        // Announcing it again makes the look announce itself, which keeps the cart and its badges true to what is owned.
        this.Listen(EventManager.OnBoughtItem, _ => Announce());
        this.Listen(EventManager.OnRewardClaimed, _ => Announce());
    }

    private void Change(BackgroundObject background)
    {
        if (background == Current)
        {
            return;
        }

        Current = background;
        Announce();
        if (stage.Background is null)
        {
            stage.Background = background;
        }
        else
        {
            EventManager.PerformFadeIn(new TransitionControllerEventArgs { onComplete = () => stage.Background = Current });
        }
    }

    private void Announce()
    {
        if (Current is not null)
        {
            EventManager.CurrentBackgroundChanged(Current);
        }
    }
}
