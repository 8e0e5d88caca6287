using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The card inside an envelope: a pile of the currency over its amount.</summary>
public static class PrizeCard
{
    public static Node Build(CurrencyReward reward) =>
        Kit.Column(16,
                Kit.Icon(reward.Type.Illustration(), 360),
                Kit.Amount(reward.Visual, reward.AmountText, Theme.Title))
            .Named("PrizeCard")
            .Justified(Align.Center)
            .Sized(460, 580)
            .Filled(Theme.White, 48)
            .Graded(reward.Type.Paper())
            .Bordered(Theme.Gold, 10);
}
