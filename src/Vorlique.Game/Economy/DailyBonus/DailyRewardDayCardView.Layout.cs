/*
 * Builds a calendar leaf and binds its parts to the card's fields. The card object comes first
 * because the tap handler and the out fields belong to it. The box given here only picks the
 * background; the Box node stays empty until SetupLootbox fills it.
 */
using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class DailyRewardDayCardView
{
    /// <param name="box">Gives the leaf its colours; a day without one is blank.</param>
    public static Node Build(DateTime date, DailyRewardLootboxObject? box, out DailyRewardDayCardView card)
    {
        card = new DailyRewardDayCardView();
        var leaf = box is null ? Kit.Layers().Filled(Theme.Disabled, 16) : Kit.Art(box.DailyCardBackgroundSprite);
        return leaf.Named("DayCard").Sized(144, 162).Tappable(card.OnClick).Bind(out card.button).With(card).Holding(
            Kit.Text(date.ToString("ddd", CultureInfo.InvariantCulture), Theme.Strong, Theme.White).AlongTop(56, 4),
            Kit.Title(date.Day.ToString(CultureInfo.InvariantCulture)).AlongBottom(96, 8),
            new Node("Box").CenteredOn(Anchor.Bottom, 0, -72).As(out card.lootboxRoot),
            Stamp("current", Theme.Rose).As(out card.availableOverlay),
            Stamp("taken", Theme.Mint).As(out card.claimedOverlay),
            Stamp("missed", Theme.SoftInk).As(out card.missedOverlay));
    }

    /// <summary>
    /// The stamps share one corner and start hidden, so SetupLootbox decides what shows there.
    /// </summary>
    private static Node Stamp(string state, Color fill) =>
        Kit.Emblem(EconomyArt.Load("days/" + state), 56, Theme.White, fill).CenteredOn(Anchor.TopRight).Hidden();
}
