using System.Text.Json;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Keeps <see cref="MultiplayerSettings"/> in step with the database's settings node.</summary>
internal static class RemoteSettings
{
    private static bool answered;

    private static DatabaseReference SettingsNode => MultiplayerController.GenericInfo.Child(MultiplayerSettingsData.settings);

    /// <summary>Starts listening, and completes once the database has answered in this run.</summary>
    public static Task Load()
    {
        StopListening();
        SettingsNode.ValueChanged += Apply;
        return Clock.Until(() => answered);
    }

    public static void StopListening() => SettingsNode.ValueChanged -= Apply;

    private static void Apply(object? sender, DatabaseEventArgs answer)
    {
        if (answer.Snapshot is not { } snapshot)
        {
            return;
        }
        answered = true;
        try
        {
            MultiplayerSettings.Setup(snapshot.As<MultiplayerSettingsData>());
        }
        catch (JsonException error)
        {
            error.Report();
        }
    }
}
