/*
 * Lays out the full-screen house ad and attaches the player to it as a component. The countdown
 * controls made in Footer are the ones that OnFrame updates.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

public sealed partial class HouseAdPlayer
{
    /// <summary>
    /// Assigned by Bind inside Footer, so both controls are usable only after Build has run.
    /// </summary>
    private Label secondsLeft = null!;
    private Slider progress = null!;

    /// <summary>
    /// The close button calls the same Close as the end of the countdown; the elapsed time then
    /// decides whether the ad counts.
    /// </summary>
    private Node Build(HouseAdCard card, bool isRewarded) => Kit.Layers(
            Kit.Backdrop().Solid(),
            Kit.Column(32,
                    Kit.Row(Kit.Badge("AD", Theme.Ink), Kit.Subheading("Vorlique"), Kit.Spacer(), Kit.CloseButton(Close)),
                    Kit.Layers(Kit.Art(Picture.Load(card.Picture)).Fill(), Kit.Twinkles(4).Fill(Theme.Margin)).With(new PopIn()).Flexible(),
                    Kit.Title(card.Headline),
                    Kit.Paragraph(card.Text),
                    Footer(isRewarded))
                .Fill(Theme.Margin))
        .Named("HouseAd")
        .With(this);

    /// <summary>
    /// Only rewarded ads promise a reward; for the others the caption's place is null.
    /// </summary>
    private Node Footer(bool isRewarded) => Kit.Column(16,
        Kit.Row(Kit.Bar(Theme.Rose).Bind(out progress).Flexible(), Kit.Subheading().Bind(out secondsLeft).Sized(80)),
        isRewarded ? Kit.Caption("Watch to the end to earn your reward") : null);
}
