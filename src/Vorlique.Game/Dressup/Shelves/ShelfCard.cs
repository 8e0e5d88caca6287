/*
 * Gives shelf cards their common layout, ownership display and refreshing. A subclass calls Build
 * once, then Setup for each thing the card is to show; Setup stores the thing and calls Show,
 * which calls back into DisplayButtonLock. That override works out the state and hands it to
 * ShowLock. Purchases and claimed rewards run DisplayButtonLock again while the card is enabled.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A tall card of a shelf: a picture, a name, whether it is owned, and a button to get it.</summary>
public abstract class ShelfCard<T> : ContentButton
{
    private const float Height = BottomPanelScroller.Height - 72;
    /// <summary>
    /// Taken off the card's corner radius for the picture too, so that the inner curve runs
    /// parallel to the outer one.
    /// </summary>
    private const float Frame = 12;

    private Image picture = null!;
    private Label title = null!;
    private Label detail = null!;
    private Label priceText = null!;
    private Node buyButtonRoot = null!;
    private Node ownedIndicator = null!;
    private Node unownedIndicator = null!;

    public abstract void Setup(T thing);

    public abstract void DisplayButtonLock();

    public abstract void OnBottomBuyButtonClicked();

    /// <summary>
    /// Fills the fields that Show and ShowLock use, so it must run before either. The two ownership
    /// markers share a corner, and the note and buy button share a strip; ShowLock shows one of
    /// each pair.
    /// </summary>
    protected Node Build(float width, ButtonKind buyKind, params Node[] markers) => Attach(Kit.Column(8,
            Kit.Layers(
                    Kit.Art(null, Fit.Cover, Theme.CardRadius - Frame).Fill().Bind(out picture),
                    Kit.Row(8, markers).FitContent().At(Anchor.TopLeft, 16, -16),
                    Marker("Owned", Icons.Check, Theme.Mint, 64).At(Anchor.TopRight, -16, -16).As(out ownedIndicator),
                    Marker("Unowned", Icons.Lock, Theme.SoftInk, 64).At(Anchor.TopRight, -16, -16).As(out unownedIndicator))
                .Flexible(),
            Kit.Row(Kit.Text("", Theme.Strong).OneLine().Flexible().Bind(out title)).Padded(Insets.Symmetric(12, 0)),
            Kit.Layers(
                    Kit.Caption().OneLine().Fill().Bind(out detail),
                    Kit.Button(buyKind, "", OnBottomBuyButtonClicked).Compact().Fill().As(out buyButtonRoot).Bind(out priceText))
                .Sized(height: Theme.TapSize))
        .Padded(Frame)
        .Sized(width, Height));

    protected void Show(string name, Picture? sprite)
    {
        Node.Name = title.Text = name;
        buyButtonRoot.Name = $"Buy {name}";
        picture.ShowCounted(sprite);
        // Comes last and runs the subclass's code, which needs its thing stored before Show is
        // called.
        DisplayButtonLock();
    }

    /// <param name="note">Stands where the button would, when there is no offer.</param>
    /// <param name="offer">The text of the buy button; none hides it.</param>
    protected void ShowLock(bool owned, string note, string? offer, Picture offerIcon)
    {
        (ownedIndicator.Active, unownedIndicator.Active) = (owned, !owned);
        (detail.Text, detail.Node.Active) = (note, offer is null);
        (priceText.Text, priceText.Sprites, buyButtonRoot.Active) = (offer ?? "", [offerIcon], offer is not null);
    }

    protected virtual void HandleBuySuccessFailure(bool success) => PurchaseNotice.Show(success);

    /// <summary>
    /// An override must call this, or the card misses purchases and rewards made elsewhere.
    /// </summary>
    protected override void OnEnable()
    {
        this.Listen(EventManager.OnBoughtItem, _ => DisplayButtonLock());
        this.Listen(EventManager.OnRewardClaimed, _ => DisplayButtonLock());
    }

    /// <summary>
    /// Drops the picture, and enabling does not bring it back: the card needs Show again.
    /// </summary>
    protected override void OnDisable() => picture.ShowCounted(null);
}
