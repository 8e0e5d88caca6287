/*
 * Builds the node tree of the clothes test scene: the model, two notes at the top, arrows at the
 * sides and the grading card at the bottom. Build makes the controller first, because the
 * callbacks capture it and the Bind and As calls write the labels and nodes into its fields. The
 * controller is attached to the card last, when those fields are filled.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

public sealed partial class ClothesTestSceneController
{
    /// <summary>
    /// Height kept free under the model, where the grading card lies.
    /// </summary>
    private const float PanelHeight = 560;

    private Label currentClothingItemText = null!;
    private Label clothesLeftText = null!;
    private Node buttonGroup = null!;
    private Node previousItemButton = null!;
    private Node nextItemButton = null!;

    public static Node Build()
    {
        var scene = new ClothesTestSceneController();
        var model = new DressupMavette();
        var look = LookStage.Build(model, out var stage).Fill();
        stage.Background = Catalogue.InitialBackground;
        stage.Margin = new Insets { Bottom = PanelHeight, Top = Theme.Margin };
        // Both arrows start hidden, since there is no item to step to until MoveTo has run.
        return BaseScene.Build(
            look,
            Kit.Column(
                Note(out var animation).With(new DisplayCurrentlyPlayedAnimation(animation, model)),
                Note(out var worn).With(new DisplayEquippedModelClothes(worn))).AlongTop(offset: Theme.Gap, sideMargin: Theme.Gap),
            Kit.IconButton("Previous", Icons.Back, () => scene.Step(-1)).TakingQuickClicks()
                .At(Anchor.Left, Theme.Margin).Hidden().As(out scene.previousItemButton),
            Kit.IconButton("Next", Icons.Next, () => scene.Step(1)).TakingQuickClicks()
                .At(Anchor.Right, -Theme.Margin).Hidden().As(out scene.nextItemButton),
            Kit.Card(
                Kit.Subheading().OneLine().Bind(out scene.currentClothingItemText),
                Kit.Row(
                    Kit.Caption().AlignedLeft().Bind(out scene.clothesLeftText).Flexible(),
                    Kit.Caption("Grade at random"),
                    Kit.Toggle("Automate", isOn: false, scene.SetAutomate)),
                Kit.Grid(6, Theme.ButtonHeight).As(out scene.buttonGroup))
                .AlongBottom(offset: Theme.Gap, sideMargin: Theme.Gap).With(scene));
    }

    private static Node Note(out Label label) => Kit.Text("", Theme.Small).AlignedLeft().Outlined(Theme.Paper).Bind(out label);
}
