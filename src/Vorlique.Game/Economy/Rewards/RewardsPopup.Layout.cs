using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public partial class RewardsPopup
{
    public static Node Build()
    {
        var popup = new RewardsPopup();
        var pack = Kit.Layers(Kit.Art(null, radius: 24).Fill(16).Bind(out popup.packImage))
            .Square(440)
            .Filled(Theme.White, Theme.CardRadius)
            .Bordered(Theme.Gold, 6)
            .Hidden();
        var stage = PrizeStage.Build(Kit.Grid(1, MaxSingleWidth).Spaced(0).Bind(out popup.grid), pack);
        var root = Kit.Dialog(popup,
            Kit.Title().Bind(out popup.titleText),
            stage.Flexible(),
            Kit.Paragraph(out popup.bodyText).Hidden(),
            Kit.MainButton("Collect", popup.NextButtonClicked));
        popup.panel = stage.Parent!;
        return root.Holding(Kit.Confetti().Bind(out popup.confetti));
    }
}
