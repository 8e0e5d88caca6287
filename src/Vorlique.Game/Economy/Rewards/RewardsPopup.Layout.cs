/*
 * Lays out the rewards dialog and binds the fields that the popup's other methods write to, so
 * those need Build or BuildDialog to have run.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public partial class RewardsPopup
{
    public static Node Build() => new RewardsPopup().BuildDialog();

    /// <param name="details">What a subclass shows above the button.</param>
    protected Node BuildDialog(Node? details = null)
    {
        // Stays hidden until SetReward meets a clothing category and activates the picture's
        // parent, which is this frame.
        var pack = Kit.Layers(Kit.Art(null, radius: 24).Fill(16).Bind(out packImage))
            .Square(440)
            .Filled(Theme.White, Theme.CardRadius)
            .Bordered(Theme.Gold, 6)
            .Hidden();
        var stage = PrizeStage.Build(Kit.Grid(1, MaxSingleWidth).Spaced(0).Bind(out grid), pack);
        var root = Kit.Dialog(this,
            Kit.Title().Bind(out titleText),
            stage.Flexible(),
            Kit.Paragraph(out bodyText).Hidden(),
            details,
            Kit.MainButton("Collect", NextButtonClicked).Bind(out buttonText));
        // Read after Kit.Dialog, because the stage has no parent until the dialog holds it.
        panel = stage.Parent!;
        return root.Holding(Kit.Confetti().Bind(out confetti));
    }
}
