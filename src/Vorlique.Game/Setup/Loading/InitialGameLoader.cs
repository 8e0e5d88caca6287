using Vorlique.Game.Ads;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Setup;

/// <summary>Shows what the start-up is waiting for, one thing at a time, and leaves the loading scene when nothing is left.</summary>
public sealed class InitialGameLoader : Component
{
    private const float LogoHeight = 640;
    private const float BarSpeed = 3;

    private readonly List<LoadingCondition> loadingConditions = [];
    private Slider progressBar = null!;
    private Node welcome = null!;

    /// <summary>Nothing is waited for any more, and the next scene has been asked for.</summary>
    public bool Finished { get; private set; }

    private static Picture Atelier => Picture.Load("art/loading/atelier");

    private static Picture Logo => Picture.Load("art/loading/logo");

    private LoadingCondition? Awaited => loadingConditions.Find(condition => condition.ShouldShow && !condition.Satisfied);

    public static void PreparePictures()
    {
        Atelier.Prepare();
        Logo.Prepare();
    }

    public static Node Build()
    {
        var loader = new InitialGameLoader();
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

    protected override void OnFirstFrame()
    {
        if (!PrivacyPolicyPopup.PrivacyAccepted())
        {
            PrivacyPolicyPopup.Open();
        }
        else if (!AdsConsentPopup.AdsConsentCollected())
        {
            AdsConsentPopup.Open();
        }

        Run(WaitForLoginToComplete());
    }

    // After the conditions' own steps, so that one that is already met holds up the next for a single frame.
    protected override void OnLateFrame()
    {
        var awaited = Awaited;
        loadingConditions.ForEach(condition => condition.Node.Active = condition == awaited);
        welcome.Active = awaited is null;

        var shown = loadingConditions.Count(condition => condition.ShouldShow);
        var done = loadingConditions.Count(condition => condition.ShouldShow && condition.Satisfied);
        progressBar.Value = MathF.Min(shown == 0 ? 1 : (float)done / shown, progressBar.Value + BarSpeed * Clock.Delta);
    }

    protected override void OnDestroy()
    {
        Atelier.Unload();
        Logo.Unload();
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

    private Node BuildCaption(LoadingCondition condition, string caption)
    {
        loadingConditions.Add(condition);
        condition.UnsatisfiedConditionIndicator = AnimateLoadingText.Build(caption, Theme.Label, Theme.Ink).Fill();
        return Kit.Layers(condition.UnsatisfiedConditionIndicator).Named(condition.GetType().Name).Fill().Hidden().With(condition);
    }

    private IEnumerable<Wait> WaitForLoginToComplete()
    {
        yield return Wait.Until(() => AssetBundleWrapper.Loaded);

        // A scene change asked for during the fade that brought the player here, or under the overlay, would be dropped.
        yield return Wait.Until(() => Awaited is null && !Transition.IsBusy);
        yield return Wait.Frame;
        Finished = true;
        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.AfterFirstCompetitionEntered))
        {
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }
        else
        {
            CompetitionObjectList.Initial.BeginEnteringCompetition();
        }
    }
}
