/*
 * Lays out the podium scene: a stage with three steps, and below it either a sheet of further rows
 * or an invitation. `Build` creates the scene component, has `BuildStep` make the models and
 * plates, appends the rows of the list, and attaches the component with a `ShownBoard` that is
 * given `ShowStandings`. Nothing is filled in here; `ShowStandings` matches controllers to
 * standings by index, so the order in which they are added is the order of places.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

public sealed partial class CompetitionTrendsManager
{
    /// <summary>From the top bar down to the floor in front of the steps.</summary>
    private const float StageHeight = 1252;

    /// <summary>The rest of the top ten, and one more for a player who is below them.</summary>
    private const int ListedRows = MultiplayerSettings.MaximumTrendingUsersInLikesTrendingList - 3 + 1;

    private const float StepWidth = 352;

    /// <summary>The depth of a step's top, in whose middle she stands.</summary>
    private const float Tread = 56;

    /// <summary>
    /// The order is that of the places, not from left to right: index 0 stands in the middle, 1 to
    /// its left and 2 to its right. The outer steps are shifted by one StepWidth, so the three
    /// touch without overlapping.
    /// </summary>
    private static readonly Step[] Steps =
    [
        new("gold", X: 0, Height: 352, Stature: 840),
        new("silver", X: -352, Height: 316, Stature: 810),
        new("bronze", X: 352, Height: 284, Stature: 810),
    ];

    public static Node Build()
    {
        var scene = new CompetitionTrendsManager();
        var stageBottom = TopBar.TopBarHeight + StageHeight;
        var stage = Kit.Layers(Steps.Select(scene.BuildStep)).Named("Podium").AlongTop(StageHeight, TopBar.TopBarHeight);
        // ToList is needed because the rows are gone through twice, here for their controllers and
        // in the panel for their nodes. A lazy sequence would build a second set, and the
        // controllers would fill rows that are not on the screen.
        var rows = Enumerable.Range(0, ListedRows).Select(_ => SimpleMavetteTrendsUIController.BuildRow()).ToList();
        scene.trendsUIControllers.AddRange(rows.Select(row => row.Get<SimpleMavetteTrendsUIController>()!));
        var invitation = Kit.Column(
            8,
            Kit.Text("There is room at the top!", Theme.Heading, Theme.White),
            Kit.Text("Every like you win from now on counts.", Theme.Body, Theme.PaleGold));
        // The invitation and the sheet both begin just below stageBottom, at 104 and 16, and may
        // share that room because ShowStandings activates one and deactivates the other.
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
    /// The switch binds tighter than the plus, so it yields the second half alone: AccruedLikes
    /// with Weekly gives "Most likes this week".
    /// </summary>
    private static string Caption() => (TypeToShow == LeaderboardType.AccruedLikes ? "Most likes " : "Most wins ") + DurationToShow switch
    {
        LeaderboardDuration.Daily => "today",
        LeaderboardDuration.Weekly => "this week",
        _ => "this month",
    };

    /// <summary>
    /// The place is the index that Select passes, 0 for gold, and decides which slot of podium the
    /// model goes into.
    /// </summary>
    private Node BuildStep(Step step, int place)
    {
        // A wide skirt or a raised arm may reach over to the next step.
        var model = SimpleMavetteController.Build(out podium[place]).Set(node => node.ClipsChildren = false);
        var plate = SimpleMavetteTrendsUIController.BuildPlate(Showcase.Art($"medal-{step.Metal}"));
        trendsUIControllers.Add(plate.Get<SimpleMavetteTrendsUIController>()!);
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
