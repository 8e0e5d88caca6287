/*
 * Shows one background on the shelf and asks for it by event rather than changing the stage. Setup
 * stores the background, and DisplayButtonLock compares it with the one in the current loadout. A
 * changed loadout, a purchase or a claimed reward works the card out again.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A background's card. A tap tries it on, owned or not.</summary>
public sealed class BackgroundContentButton : ShelfCard<BackgroundObject>
{
    private BackgroundObject background = null!;

    public static Node Build() => new BackgroundContentButton().Build(360, ButtonKind.Main);

    public override void Setup(BackgroundObject thing)
    {
        // Must be stored before Show, which ends in DisplayButtonLock and so reads it.
        background = thing;
        Show(background.Name, background.Sprite);
    }

    public override void DisplayButtonLock()
    {
        var (owned, shown) = (background.IsOwned(), LoadoutObject.Current?.Loadout.Background == background);
        // An unowned background with any other kind of lock gets no button, only the note
        // "Locked".
        var forAd = !owned && background.Price.ContentLock == ContentLockType.Ads;
        var note = !owned ? "Locked" : shown ? "You are here" : "Tap to go there";
        ShowLock(owned, note, forAd ? $"<sprite=0, color={Colors.White}>Watch Ad" : null, Icons.Video);
        SetSelected(shown);
    }

    public override void InvokeActionOnClick() => EventManager.RequestNewBackground(background);

    public override void OnBottomBuyButtonClicked()
    {
        // The card may have been set up for another background by the time the callback runs, so
        // the callback keeps its own reference.
        var place = background;
        IBuyableObjectHelper.TryBuyIBuyableForAd(place, bought =>
        {
            HandleBuySuccessFailure(bought);
            if (bought)
            {
                EventManager.RequestNewBackground(place);
            }
        });
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen(EventManager.OnLoadoutContentsChanged, _ => DisplayButtonLock());
    }
}
