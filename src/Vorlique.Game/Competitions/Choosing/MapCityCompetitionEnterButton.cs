using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using static Vorlique.Game.Map.MapCameraMovementSettings;

namespace Vorlique.Game.Competition;

/// <summary>The competitions of the city where the player is.</summary>
public sealed class MapCityCompetitionEnterButton : MapCityCompetitionButton
{
    public static Node Build() => new MapCityCompetitionEnterButton { ActiveOnState = MapButtonState.OnLocation }.BuildPanels();
}
