namespace Vorlique.Game.Map;

/// <summary>The map camera's timing, and where it stands relative to what it is asked to look at.</summary>
public static class MapCameraMovementSettings
{
    /// <summary>Seconds for a move of the camera. Unlocks and skips are timed by it too.</summary>
    public const float MovementSpeedBetweenTransitions = 0.7f;

    public const float ZZoomAmountPerUnitOfDistance = 2.4f;

    // A city's panels hang down from their pivot, so the camera stands well below it.
    public static Vector3 OffsetWhenInspectingCompetitionInfoUI => new(0, -4.6f, -24);
    public static Vector3 OffsetWhenInspectingCompetitionSelectionUIOffCity => new(0, -2.25f, -24);
    public static Vector3 OffsetWhenInspectingCompetitionSelectionUIOnCity => new(0, -2.25f, -24);
    public static Vector3 OffsetWhenFocusingCity => new(0, 0, -24);
    public static Vector3 OffsetWhenFocusingUnlockedCity => new(0, -3.6f, -18);
    public static Vector3 OffsetWhenFocusingMapGiftBox => new(0, -5.8f, -18);
}
