using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The calendar leaf on a daily box.</summary>
public static class DailyRewardDayCardView
{
    public static Node Build(DateTime date, DailyRewardLootboxObject box) =>
        Kit.Art(box.DailyCardBackgroundSprite).Named("DayCard").Sized(144, 162).Holding(
            Kit.Text(date.ToString("ddd", CultureInfo.InvariantCulture), Theme.Strong, Theme.White).AlongTop(56, 4),
            Kit.Title(date.Day.ToString(CultureInfo.InvariantCulture)).AlongBottom(96, 8));
}
