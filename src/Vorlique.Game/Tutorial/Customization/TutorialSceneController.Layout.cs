/*
 * Lays out the tutorial scene, with the model on a stage above and a sliding panel of choices
 * below. Build creates the controller first, because BuildStage and BuildPanel are instance
 * methods that store the controls which the tutorial's states later fill and animate. The
 * controller is attached last, to the finished scene.
 */
using Vorlique.Game.Dressup;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Tutorial;

public sealed partial class TutorialSceneController
{
    private const int Choices = 6;
    private const float ChoiceSize = 152;
    private const float PanelHeight = 580;
    /// <summary>
    /// Serves as corner radius, as bottom padding and as the depth by which the panel reaches below
    /// the screen, so these change together.
    /// </summary>
    private const float PanelRadius = 56;
    private const float CloseUpScale = 1.9f;

    /// <summary>The point of the stage that stays put in the close-up, just above her head.</summary>
    private static readonly Vector2 CloseUpPivot = new(0.5f, 0.9f);

    /// <summary>
    /// The fields from here to world are assigned while BuildStage and BuildPanel run, and are null
    /// before that.
    /// </summary>
    private FreeClothingSelectionController selectionController = null!;
    private StepsController stepsController = null!;
    private LoopingPulseEffect nextButtonLoopingPulse = null!;
    private AppearDisappear textsRootAppearDisappear = null!;
    private AppearDisappear initialClothesPanelAppearDisappear = null!;
    private Label stepNumberText = null!;
    private Label selectText = null!;
    private Label typeText = null!;
    private Node world = null!;

    public static Node Build()
    {
        var scene = new TutorialSceneController();
        var welcome = TutorialHint.Build(
            TutorialStatus.CustomizationStarted, "Meet your Mavette! Make her <b>yours</b>.", arrowPosition: 270);
        // Raised by the panel's height and a gap, so that it stands just above the panel.
        var settings = OpenSettingsButton.Build().At(Anchor.BottomRight, -Theme.Gap, PanelHeight + Theme.Gap);
        return StandardScene
            .Build(SceneParts.None, scene.BuildStage(), welcome.CenteredOn(Anchor.Top, y: -110), settings, scene.BuildPanel())
            .With(scene);
    }

    private Node BuildStage()
    {
        // Only this node gets the pivot and is scaled by MoveCloser. The twinkles lie in a layer
        // beside it and keep their size.
        world = LookStage.Build(modelObject, out var stage).Fill().Set(node => node.Pivot = CloseUpPivot);
        // The bottom margin is 580 - 80 = 500, which lets the stage run 80 behind the panel.
        stage.Margin = new Insets(Top: 110, Bottom: PanelHeight - 80);
        stage.Background = Catalogue.InitialBackground;
        return Kit.Layers(world, Kit.Twinkles(rate: 4).Fill(stage.Margin))
            .Named("Stage")
            .Fill()
            .With(new CurrentLoadout(Catalogue.PlayerLook));
    }

    private Node BuildPanel()
    {
        var texts = Kit.Row(
            Kit.Text("", Theme.Display, Theme.Rose).Bind(out stepNumberText),
            Kit.Column(
                0,
                Kit.Text("", Theme.Label, Theme.SoftInk).AlignedLeft().Bind(out selectText),
                Kit.Heading(out typeText).AlignedLeft()).Flexible());
        textsRootAppearDisappear = new AppearDisappear { Speed = Theme.Quick, DisappearedPosition = new Vector2(-600, 0) };
        // Clipping hides the texts once they have slid 600 to the side, out of the header.
        var header = Kit.Row(
            Kit.Layers(texts.Fill().With(textsRootAppearDisappear)).Clipped().Sized(height: 128).Flexible(),
            Kit.Row(16).With(new StepsController(), out stepsController));
        var next = Kit.MainButton("Next", Proceed)
            .Sized(560, Theme.ButtonHeight)
            .With(new LoopingPulseEffect(), out nextButtonLoopingPulse);

        // The panel reaches below the screen, which hides its lower corners.
        initialClothesPanelAppearDisappear = new AppearDisappear
        {
            Speed = 0.5f,
            AppearedPosition = new Vector2(0, -PanelRadius),
            DisappearedPosition = new Vector2(0, -PanelRadius - PanelHeight),
            ReactToNotch = Side.Bottom,
        };
        // The panel is 580 + 56 = 636 high. Shown, it is shifted down by 56, so 580 remain in
        // view; hidden, it is shifted by 636 and wholly out of sight. The bottom padding of 56
        // keeps the content out of the strip below the screen.
        return Kit.Column(
                32,
                header.Padded(Insets.Symmetric(Theme.Gap, 0)),
                FreeClothingSelectionController.Build(out selectionController, Choices, ChoiceSize),
                Kit.Row(next))
            .Named("Choices")
            .Padded(new Insets(Theme.Gap, 48, Theme.Gap, PanelRadius))
            .Filled(Theme.Paper, PanelRadius)
            .Shadowed(Theme.DeepShadow)
            .AlongBottom(PanelHeight + PanelRadius)
            .With(initialClothesPanelAppearDisappear);
    }

    /// <summary>
    /// Enlarges the stage around CloseUpPivot, so the head stays in view while the lower body moves
    /// down behind the panel. Nothing in this class scales it back.
    /// </summary>
    private void MoveCloser() => world.ScaleTo(CloseUpScale, 0.5f).Eased(Ease.InOutSine);
}
