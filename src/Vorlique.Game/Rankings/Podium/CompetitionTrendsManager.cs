/*
 * Shows a leaderboard as three figures on a podium and a list of the remaining rows. `Build` makes
 * the nodes once, and the attached `ShownBoard` is given `ShowStandings`, which asks `Standings`
 * for the ordered rows and hands them out by index to the plates, list rows and models. The static
 * type and duration choose the board and have to be set before the scene is built. Between calls
 * `placeShown` remembers the player's last place, so that a rise onto the podium is celebrated
 * once.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>One loaded board: its first three on a podium, and the others in a list that can be drawn up over them.</summary>
public sealed class CompetitionTrendsManager : Component
{
    /// <summary>From the top bar down to the floor in front of the steps.</summary>
    private const float StageHeight = 1252;

    /// <summary>The rest of the top ten, and one more for a player who is below them.</summary>
    private const int ListedRows = MultiplayerSettings.MaximumTrendingUsersInLikesTrendingList - 3 + 1;

    private const float StepWidth = 352;

    /// <summary>The depth of a step's top, in whose middle she stands.</summary>
    private const float Tread = 56;

    /// <summary>
    /// Ordered by place, since the index of a step is also the index of its model and its plate. A
    /// further step would also need ListedRows changed, which takes off three by number.
    /// </summary>
    private static readonly Step[] Steps =
    [
        new("gold", X: 0, Height: 352, Stature: 840),
        new("silver", X: -352, Height: 316, Stature: 810),
        new("bronze", X: 352, Height: 284, Stature: 810),
    ];

    /// <summary>
    /// Filled by BuildStep, one slot for each step, before ShowStandings can use it.
    /// </summary>
    private readonly SimpleMavetteController[] podium = new SimpleMavetteController[Steps.Length];
    /// <summary>
    /// The three plates come first and the list rows after them, so index 3 is the first row of the
    /// list. That makes 3 + ListedRows controllers, one more than the top rows, which is as many
    /// standings as there can be.
    /// </summary>
    private readonly List<SimpleMavetteTrendsUIController> trendsUIControllers = [];
    private ListedTopsPanel listedTops = null!;
    private ParticleEmitter confetti = null!;
    private Node invitation = null!;
    /// <summary>
    /// The player's index at the last showing. The largest int stands for "not on the board", so
    /// that a first appearance at any place counts as a rise.
    /// </summary>
    private int placeShown = int.MaxValue;

    /// <summary>
    /// Build writes the type and the duration into the header, while ShowStandings reads them
    /// afresh. A change while the scene is open would leave the heading behind, so both are set
    /// before it loads.
    /// </summary>
    public static LeaderboardType TypeToShow { get; set; } = LeaderboardType.CompetitionsWon;

    public static LeaderboardDuration DurationToShow { get; set; } = LeaderboardDuration.Daily;

    public static Node Build()
    {
        var scene = new CompetitionTrendsManager();
        var stageBottom = TopBar.TopBarHeight + StageHeight;
        // BuildStep adds each plate's controller as it runs, so the steps must be built before the
        // rows are added below; otherwise the first three standings would land in the list.
        var stage = Kit.Layers(Steps.Select(scene.BuildStep)).Named("Podium").AlongTop(StageHeight, TopBar.TopBarHeight);
        // Made into a list so that the controllers collected here belong to the same nodes that
        // the panel receives; a lazy sequence would build new rows on its second pass.
        var rows = Enumerable.Range(0, ListedRows).Select(_ => SimpleMavetteTrendsUIController.BuildRow()).ToList();
        scene.trendsUIControllers.AddRange(rows.Select(row => row.Get<SimpleMavetteTrendsUIController>()!));
        var invitation = Kit.Column(
            8,
            Kit.Text("There is room at the top!", Theme.Heading, Theme.White),
            Kit.Text("Every like you win from now on counts.", Theme.Body, Theme.PaleGold));
        return StandardScene.BuildTitled(
                new Node("Floor").Fill(new Insets(Top: stageBottom)).Filled(Theme.Shade),
                Kit.Art(Showcase.Art("stage")).Sized(1600, 1600).At(Anchor.Top, 0, 1400 - stageBottom),
                Kit.Twinkles(rate: 4).AlongTop(StageHeight / 2, Showcase.Room.Top),
                stage,
                invitation.AlongTop(offset: stageBottom + 104, sideMargin: Theme.Margin).As(out scene.invitation),
                ListedTopsPanel.Build(out scene.listedTops, stageBottom + 16, rows),
                Kit.Confetti().Sized(600).CenteredOn(Anchor.Top, 0, -0.7f * StageHeight).Bind(out scene.confetti),
                Showcase.Header($"{DurationToShow} leaderboard", Caption(), GoBack))
            .With(scene)
            .With(new ShownBoard(DurationToShow, scene.ShowStandings));
    }

    /// <summary>
    /// Returns to the overview of boards if the player came from there, and otherwise takes the
    /// general way back.
    /// </summary>
    private static void GoBack() => Transition.LoadScene(SceneNames.IsLastScene(SceneNames.COMPETITIONTOPS_SCENE_NAME)
        ? SceneNames.COMPETITIONTOPS_SCENE_NAME
        : SceneNames.WayBack);

    /// <summary>
    /// A place without a row hides its figure, so a board of two leaves the bronze step empty.
    /// </summary>
    private static void SetMavetteDetails(SimpleMavetteController model, TrendingUserData? row)
    {
        model.Node.Active = row is not null;
        if (row is not null)
        {
            model.Setup(row, withBackground: false);
        }
    }

    private static string Caption() => (TypeToShow == LeaderboardType.AccruedLikes ? "Most likes " : "Most wins ") + DurationToShow switch
    {
        LeaderboardDuration.Daily => "today",
        LeaderboardDuration.Weekly => "this week",
        _ => "this month",
    };

    /// <summary>
    /// Can run again on the same nodes: each plate, row and figure is set or hidden anew, so
    /// nothing of the former standings remains.
    /// </summary>
    private void ShowStandings()
    {
        var standings = Standings.Of(
            MultiplayerLeaderboards.GetLoadedRows(DurationToShow),
            MultiplayerLeaderboards.GetMostRecentLocalPlayerTrendingUserData(DurationToShow),
            TypeToShow);
        // Past the end of the standings ElementAtOrDefault gives null, which hides the plate or
        // row.
        foreach (var (index, controller) in trendsUIControllers.Index())
        {
            controller.SetUIDetails(standings.ElementAtOrDefault(index), TypeToShow);
        }

        foreach (var (index, model) in podium.Index())
        {
            SetMavetteDetails(model, standings.ElementAtOrDefault(index)?.Row);
        }

        // This is an index into the standings and not a position: a player below the top ten may
        // be at index 10 with an estimated position of 57.
        var own = standings.FindIndex(standing => standing.Row.IsLocalPlayer);
        // The sheet needs a fourth standing. With three or fewer the invitation takes its place.
        listedTops.Node.Active = standings.Count > podium.Length;
        invitation.Active = !listedTops.Node.Active;
        if (listedTops.Node.Active)
        {
            // Comes after the rows are filled and the sheet is active, because Appear measures
            // them. A player on the podium has no row in the list to scroll to.
            listedTops.Appear(revealing: own >= podium.Length ? trendsUIControllers[own].Node : null);
        }

        // A smaller index is a better place. Shown first at index 1, she rises from the largest
        // int and is celebrated; a reload at 1 is no rise, and a later move to 0 is one again.
        var hasRisen = own >= 0 && own < placeShown;
        placeShown = own >= 0 ? own : int.MaxValue;
        // From index 3 on there is no figure, so a rise within the list is remembered but not
        // celebrated.
        if (hasRisen && podium.ElementAtOrDefault(own) is { } herself)
        {
            herself.PlayWin();
            confetti.Burst(90);
            SoundManager.Instance.Play(Sound.CompetitionMavetteWin);
        }
    }

    /// <summary>
    /// Builds a step with its figure and plate, and records both under the step's place: the model
    /// in podium[place], the controller by being added in turn.
    /// </summary>
    private Node BuildStep(Step step, int place)
    {
        // A wide skirt or a raised arm may reach over to the next step.
        var model = SimpleMavetteController.Build(out podium[place]).Set(node => node.ClipsChildren = false);
        var plate = SimpleMavetteTrendsUIController.BuildPlate(Showcase.Art($"medal-{step.Metal}"));
        trendsUIControllers.Add(plate.Get<SimpleMavetteTrendsUIController>()!);
        // The first term lifts the figure by the distance from its middle to its soles, in
        // proportion to its stature, and the second lowers it by 0.7 of the tread, 39.2, so that
        // she stands on the step's top and not on its back edge. The plate starts just below the
        // tread.
        return Kit.Layers(
                Kit.Art(Showcase.Art($"step-{step.Metal}"), Fit.Stretch).Fill(),
                model.Sized(StepWidth, step.Stature).CenteredOn(Anchor.Top, 0, step.Stature * LookStage.SolesBelowMiddle - Tread * 0.7f),
                plate.AlongTop(offset: Tread + 4, sideMargin: 20))
            .Named("Step")
            .Sized(StepWidth, step.Height)
            .At(Anchor.Bottom, step.X);
    }

    /// <param name="Stature">The height of the model's stage.</param>
    private sealed record Step(string Metal, float X, float Height, float Stature);
}
