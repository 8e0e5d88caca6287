/*
 * Supplies house ads in two forms, both drawing on the cards of HouseAdCard. Full-screen ads are
 * left to HouseAdPlayer, whose task answers whether the ad was watched to its end. The panel is
 * built here and held in a field, through which it is later replaced or hidden.
 */
using Vorlique.Game.Ui;
using Vorlique.Services.Advertising;

namespace Vorlique.Game.Ads;

/// <summary>The house advertisements as the publisher's ad library shows them: full screen, or as a panel above the bottom bar.</summary>
public sealed class HouseAds : IHouseAds
{
    private const int PanelOrder = 20;

    /// <summary>
    /// The panel now showing, or null. A panel that is fading out is no longer held here.
    /// </summary>
    private Node? panel;

    public bool HasAds => HouseAdCard.All.Count > 0;

    public Task<bool> PlayAsync(AdFormat format) => HouseAdPlayer.PlayAsync(format);

    public void ShowPanel(bool animated, Action onClick)
    {
        // Removes an earlier panel at once, without a fade, so that two never overlap.
        HidePanel(animated: false);
        var card = BuildPanel(HouseAdCard.TakeNext(), onClick);
        // The card pops in while the layer around it is what fades out later, so the two
        // animations work on different nodes.
        panel = Stage.Keep(Kit.Layers(animated ? card.With(new PopIn()) : card), PanelOrder);
    }

    public void HidePanel(bool animated)
    {
        if (animated && panel is { } leaving)
        {
            // Stops clicks during the fade, so a leaving panel cannot be opened or closed again.
            leaving.IgnoresPointer = true;
            leaving.FadeTo(0, Theme.Quick).Then(leaving.Destroy);
        }
        else
        {
            panel?.Destroy();
        }

        // Cleared without waiting for the fade. A new panel can be shown meanwhile, and the old
        // one still destroys itself.
        panel = null;
    }

    private Node BuildPanel(HouseAdCard card, Action onClick) => Kit.Row(
            Kit.Art(Picture.Load(card.Picture)).Square(200),
            Kit.Column(8, Kit.Badge("AD", Theme.Ink), Kit.Subheading(card.Headline).AlignedLeft()).Aligned(Align.Start).Flexible(),
            Kit.CloseButton(() => HidePanel(animated: true)))
        .Named("HousePanel")
        .Padded(Theme.Gap)
        .Filled(Theme.Paper, Theme.CardRadius)
        .Bordered(Theme.Lilac)
        .Shadowed(Theme.DeepShadow)
        .With(new Button(onClick))
        .AlongBottom(offset: BottomMenu.BottomMenuHeight + Theme.Gap, sideMargin: Theme.Margin);
}
