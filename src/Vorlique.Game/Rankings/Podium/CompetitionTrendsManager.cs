using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>One loaded board: its first three on a podium, and the others in a list that can be drawn up over them.</summary>
public sealed partial class CompetitionTrendsManager : Component
{
    private readonly SimpleMavetteController[] podium = new SimpleMavetteController[Steps.Length];
    private readonly List<SimpleMavetteTrendsUIController> trendsUIControllers = [];
    private ListedTopsPanel listedTops = null!;
    private ParticleEmitter confetti = null!;
    private Node invitation = null!;
    private int placeShown = int.MaxValue;

    public static LeaderboardType TypeToShow { get; set; } = LeaderboardType.CompetitionsWon;

    public static LeaderboardDuration DurationToShow { get; set; } = LeaderboardDuration.Daily;

    private static void GoBack() => Transition.LoadScene(SceneNames.IsLastScene(SceneNames.COMPETITIONTOPS_SCENE_NAME)
        ? SceneNames.COMPETITIONTOPS_SCENE_NAME
        : SceneNames.WayBack);

    private static void SetMavetteDetails(SimpleMavetteController model, TrendingUserData? row)
    {
        model.Node.Active = row is not null;
        if (row is not null)
        {
            model.Setup(row, withBackground: false);
        }
    }

    private void ShowStandings()
    {
        var standings = Standings.Of(
            MultiplayerLeaderboards.GetLoadedRows(DurationToShow),
            MultiplayerLeaderboards.GetMostRecentLocalPlayerTrendingUserData(DurationToShow),
            TypeToShow);
        foreach (var (index, controller) in trendsUIControllers.Index())
        {
            controller.SetUIDetails(standings.ElementAtOrDefault(index), TypeToShow);
        }

        foreach (var (index, model) in podium.Index())
        {
            SetMavetteDetails(model, standings.ElementAtOrDefault(index)?.Row);
        }

        var own = standings.FindIndex(standing => standing.Row.IsLocalPlayer);
        listedTops.Node.Active = standings.Count > podium.Length;
        invitation.Active = !listedTops.Node.Active;
        if (listedTops.Node.Active)
        {
            listedTops.Appear(revealing: own >= podium.Length ? trendsUIControllers[own].Node : null);
        }

        var hasRisen = own >= 0 && own < placeShown;
        placeShown = own >= 0 ? own : int.MaxValue;
        if (hasRisen && podium.ElementAtOrDefault(own) is { } herself)
        {
            herself.PlayWin();
            confetti.Burst(90);
            SoundManager.Instance.Play(Sound.CompetitionMavetteWin);
        }
    }
}
