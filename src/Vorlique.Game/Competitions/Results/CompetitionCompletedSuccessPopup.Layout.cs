using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionCompletedSuccessPopup
{
    private const float SlotSize = 196;
    private const float StarSize = 168;

    public static Node Build()
    {
        var popup = new CompetitionCompletedSuccessPopup();
        var slots = Enumerable.Range(0, popup.slots.Length).Select(index => RewardedItem.Build(out popup.slots[index]).Square(SlotSize));
        var ladder = Kit.Column(
            8,
            CompetitionStars.Build(out popup.stars, StarSize, SlotSize - StarSize),
            Kit.Row(0, slots));
        var content = Kit.Column(
            48,
            Kit.Rays(1100).CenteredOn(Anchor.Top, 0, -200),
            Kit.Emblem(Icons.Trophy, 200, Theme.Ink, Theme.Gold),
            Kit.Text("", Theme.Display, Theme.White).OneLine().Bind(out popup.titleText),
            ladder.Padded(new Insets(Top: 40, Bottom: 56)).Filled(Theme.Paper, 56),
            Kit.Text("", Theme.Subheading, Theme.Gold).OneLine().Bind(out popup.betterThanText),
            Kit.MainButton("Collect", popup.NextButtonClicked).Sized(560, Theme.ButtonHeight));
        return Kit.Overlay(popup, content.Sized(1032).FitHeight());
    }
}
