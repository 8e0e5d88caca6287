/*
 * Register only hooks in: the launch step later runs StartServices, and each loaded scene goes
 * through MeasureBusyScenes. It should be called once, since a second call subscribes to
 * Scenes.Loaded again. StartServices puts the services on nodes that are kept, in an order that
 * some of them rely on.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Services.Native;

namespace Vorlique.Game.Publisher;

/// <summary>Starts the publisher's services before the first scene.</summary>
public static class PublisherFeature
{
    public static void Register(GameSetup setup)
    {
        setup.OnLaunch(LaunchStep.Services, StartServices);
        LoadingConditions.Add<ABTestLoadingCondition>(LoadingStep.ABTest, "Choosing a version");
        Scenes.Loaded += MeasureBusyScenes;
    }

    private static void StartServices()
    {
        Stage.Keep(DebugConsole.Build(), DebugConsole.SortingOrder);
        Keep(new FileWrapper());
        Stage.Keep(BuildRoot(), order: int.MaxValue);
        Keep(new FirebaseWrapper());
        Keep(new SingularWrapper());
        Keep(new FacebookWrapper(PublisherSettings.SocialNetworkAppId));
        Keep(new AppReviewPopup());
        // Comes before KorvTools, which has this class looked up when it wakes.
        NativeLibraries.Register(KorvToolsLibrary.ClassName, new KorvToolsLibrary());
        Keep(new KorvTools());
        Keep(new DeepLinkingManager());
        // Follows KorvTools, whose instance the advertising id test uses.
        Keep(new IntegrationTestController());
    }

    private static Node BuildRoot()
    {
        // The same node becomes both child and constructor argument, so that Korvessa can switch
        // it on and off.
        var overlay = Kit.Backdrop().Solid().Named(Korvessa.AD_OVERLAY_NAME);
        return new Node(nameof(Korvessa)).Holding(overlay).With(new Korvessa(overlay));
    }

    private static void Keep(Component service) => Stage.Keep(new Node(service.GetType().Name).With(service));

    private static void MeasureBusyScenes(string sceneName)
    {
        if (sceneName is SceneNames.DRESSUP_SCENE_NAME or SceneNames.COMPETITIONMAP_SCENE_NAME)
        {
            Stage.Add(new Node(nameof(SceneFPSTracker)).With(new SceneFPSTracker()));
        }
    }
}
