namespace Vorlique.Game.Competition;

/// <summary>Keeps its node last among its siblings, and so drawn over them.</summary>
public sealed class MapCityCompetitionSelectionBottomView : Component
{
    protected override void OnFrame()
    {
        if (Node.Parent?.Children[^1] != Node)
        {
            Node.BringToFront();
        }
    }
}
