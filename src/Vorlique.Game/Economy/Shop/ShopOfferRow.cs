using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>One line of a currency section: what is given, and the button that gets it.</summary>
internal static class ShopOfferRow
{
    public static Node Build(CurrencyReward reward, Node button, Node? detail = null) =>
        Kit.ListRow(
                Kit.Icon(reward.Type.Icon(), 80),
                Kit.Column(8, Kit.Subheading(reward.Type.Counted(reward.Amount)), detail),
                control: button.Sized(360, Theme.TapSize))
            .Padded(new Insets(24, 16, 16, 16));
}
