using Vorlique.Game.Map;

namespace Vorlique.Game.Competition;

/// <summary>The competitions of any other city, to look at and to collect results from.</summary>
public sealed class MapCityCompetitionInfoButton : MapCityCompetitionButton
{
    public static Node Build() => new MapCityCompetitionInfoButton { ActiveOnState = MapButtonState.OffLocation }.BuildPanels();
}
