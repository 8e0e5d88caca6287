using Vorlique.Game.Map;

namespace Vorlique.Game.Competition;

/// <summary>The competitions of the city where the player is.</summary>
public sealed class MapCityCompetitionEnterButton : MapCityCompetitionButton
{
    public static Node Build() => new MapCityCompetitionEnterButton { ActiveOnState = MapButtonState.OnLocation }.BuildPanels();
}
