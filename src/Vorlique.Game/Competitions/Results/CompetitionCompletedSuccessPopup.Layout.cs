/*
 * Builds the popup as one column: trophy, verdict, stars over their reward slots, the reason with
 * its advised pieces, the comparison with other players, and the button. Every part that changes
 * is bound to a field, which the other methods of the class fill in before and while the popup
 * shows. BuildAdvice is called later, by ShowReason, once for each advised piece.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionCompletedSuccessPopup
{
    private const float SlotSize = 196;
    private const float StarSize = 168;

    public static Node Build()
    {
        var popup = new CompetitionCompletedSuccessPopup();
        // Select is lazy: the slots exist only once the row has gone through them. Going through
        // them a second time would build new ones and replace those in the array.
        var slots = popup.slots.Select((_, index) => RewardedItem.BuildSmall(out popup.slots[index]).Square(SlotSize));
        // A star of 168 and the remaining 28 make up the 196 of a slot, which keeps each star in
        // line with its reward.
        var ladder = Kit.Column(
            8,
            CompetitionStars.Build(out popup.stars, StarSize, SlotSize - StarSize),
            Kit.Row(0, slots));
        var trophy = Kit.Layers(
            Kit.Rays(900, Theme.Gold.WithAlpha(0.5f)),
            Kit.Emblem(Icons.Trophy, 224, Theme.Ink, Theme.Gold),
            Kit.Twinkles().Square(480));
        var content = Kit.Column(
            32,
            trophy.Square(224).As(out popup.trophy),
            Kit.Text("", Theme.Display, Theme.White).OneLine().Bind(out popup.titleText),
            ladder.Padded(new Insets(Top: 40, Bottom: 48)).Filled(Theme.Paper, 56),
            Kit.Column(
                Theme.Gap,
                Kit.Row().As(out popup.advice),
                Kit.Text("", Theme.Label, Theme.White).Bind(out popup.reasonText)).As(out popup.reason),
            Kit.Text("", Theme.Subheading, Theme.Gold).OneLine().Bind(out popup.betterThanText),
            Kit.MainButton("Collect", popup.NextButtonClicked).Bind(out popup.buttonText).Sized(560, Theme.ButtonHeight));
        return Kit.Overlay(popup, content.Sized(1032).FitHeight());
    }

    /// <summary>
    /// The price appears only on a piece that she doesn't own and that a currency buys; a price of
    /// 0 reads "Free".
    /// </summary>
    private static Node BuildAdvice(ClothingObject piece) => Kit.Column(
        0,
        Kit.Icon(piece.Visual, 176),
        !piece.IsOwned() && piece.Price.ContentLock.IsCurrency()
            ? Kit.Amount(piece.Price.ContentLock.Currency().Icon(), piece.PriceNow() is > 0 and var price ? Invariant($"{price}") : "Free") : null)
        .Padded(12)
        .Filled(Theme.Paper, 40);
}
