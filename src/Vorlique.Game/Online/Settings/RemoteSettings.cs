using System.Text.Json;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Keeps <see cref="MultiplayerSettings"/> in step with the database's settings node.</summary>
internal static class RemoteSettings
{
    private const int DemandPollMilliseconds = 500;

    private static bool answered;
    private static IDisposable? listener;

    /// <summary>Starts listening, and completes once the database has answered in this run.</summary>
    public static Task Load()
    {
        StopListening();
        listener = MultiplayerController.GenericInfo.Child(MultiplayerSettingsData.settings).Watch(Apply);
        return Clock.Until(() => answered);
    }

    public static void StopListening() => listener?.Dispose();

    private static void Apply(DataSnapshot snapshot)
    {
        answered = true;
        try
        {
            MultiplayerSettings.Setup(snapshot.As<MultiplayerSettingsData>());
        }
        catch (JsonException error)
        {
            error.Report();
        }
        DemandUpdate().Forget();
    }

    /// <summary>Asks for an update when this build is too old, but neither while loading nor during the tutorial.</summary>
    private static async Task DemandUpdate()
    {
        await Clock.Until(() => !MultiplayerSettings.BuildOutdated || CanInterrupt(), DemandPollMilliseconds);
        if (MultiplayerSettings.BuildOutdated)
        {
            UpdateGamePopup.Show();
        }

        static bool CanInterrupt() => FileDatabase.Loaded
            && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish)
            && !SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME)
            && !Transition.InTransition;
    }
}
