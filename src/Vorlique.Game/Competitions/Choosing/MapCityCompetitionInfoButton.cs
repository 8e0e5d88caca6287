using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using static Vorlique.Game.Map.MapCameraMovementSettings;

namespace Vorlique.Game.Competition;

/// <summary>The competitions of any other city, to look at and to collect results from.</summary>
public sealed class MapCityCompetitionInfoButton : MapCityCompetitionButton
{
    public static Node Build() => new MapCityCompetitionInfoButton { ActiveOnState = MapButtonState.OffLocation }.BuildPanels();
}
