/*
 * Lays out the loading scene: backdrop, logo, progress bar, captions and the splash over them.
 * Build creates the loader first, because the bar, the welcome text and the list of conditions are
 * all stored in it while the nodes are made.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Setup;

public sealed partial class InitialGameLoader
{
    /// <summary>
    /// Shared by the scene's logo and the end of the splash's glide, so that the two meet. The
    /// splash also reaches this far past its parent's edges.
    /// </summary>
    private const float LogoHeight = 640;

    private static Picture Atelier => Picture.Load("art/loading/atelier");

    private static Picture Logo => Picture.Load("art/loading/logo");

    public static void PreparePictures()
    {
        Atelier.Prepare();
        Logo.Prepare();
    }

    public static Node Build()
    {
        var loader = new InitialGameLoader();
        // Select is lazy: the conditions are created when the captions are spread into the layers
        // below. Going through it a second time would create and register them all again.
        var captions = LoadingConditions.InOrder.Select(step => loader.BuildCaption(step.Create(), step.Caption));
        return BaseScene.Build(
                Kit.Art(Atelier).Sized(1560, 2960),
                Kit.Twinkles(5).Sized(900, 900).At(Anchor.Center, y: -160),
                BuildLogo().At(Anchor.Center, y: LogoHeight),
                LoadingIndicator.Build().At(Anchor.Center, y: -660),
                Kit.Bar().Sized(750, 32).At(Anchor.Center, y: -752).Bind(out loader.progressBar),
                Kit.Layers([.. captions, Kit.Text("Welcome!", Theme.Label).Fill().Hidden().As(out loader.welcome)])
                    .Sized(952, 64)
                    .At(Anchor.Center, y: -828),
                BuildSplash())
            .With(loader);
    }

    private static Node BuildLogo() => Kit.Art(Logo).Named("Logo").Sized(792, 352);

    // The splash's logo glides onto the scene's own while the paper around it fades.
    private static Node BuildSplash() => Kit.Layers(BuildLogo()).Named("Splash").Fill(-LogoHeight).Filled(Theme.Paper).With(
        new LogoController(new AnimatePositionAndAlpha
        {
            AnimationEndPosition = new Vector2(0, LogoHeight),
            PositionAnimationCurve = new Curve((0, 0), (0.3f, 0), (0.7f, 1), (1, 1)),
            FadeAnimationCurve = new Curve((0, 0), (0.68f, 0), (1, 1)),
            MoveTime = 1.1f,
            FadeTime = 1.1f,
        }));

    /// <summary>
    /// Registers the condition as well as drawing it, so the list keeps the order of
    /// LoadingConditions.InOrder. Each caption starts hidden.
    /// </summary>
    private Node BuildCaption(LoadingCondition condition, string caption)
    {
        loadingConditions.Add(condition);
        condition.UnsatisfiedConditionIndicator = AnimateLoadingText.Build(caption, Theme.Label, Theme.Ink).Fill();
        return Kit.Layers(condition.UnsatisfiedConditionIndicator).Named(condition.GetType().Name).Fill().Hidden().With(condition);
    }
}
