/*
 * Carries changes of the multiplayer settings and status from the raising methods to the
 * listeners; both events are marked to survive a reset.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent OnMultiplayerSettingsUpdated = new(survivesReset: true);
    public static readonly GameEvent<bool> OnMultiplayerStatusChanged = new(survivesReset: true);

    public static void MultiplayerSettingsUpdated() => OnMultiplayerSettingsUpdated.Raise();

    public static void MultiplayerStatusChanged(bool value) => OnMultiplayerStatusChanged.Raise(value);
}
