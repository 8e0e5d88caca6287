/*
 * Builds the voting scene's nodes and, in the same pass, hands the manager its labels, panels,
 * goal bar and competition info through out parameters. The manager is created first because those
 * fields are its own, and it joins the finished scene last.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionVotingManager
{
    private const float HeaderHeight = 144;
    private const float SwapSeconds = 0.15f;

    public static Node Build()
    {
        var scene = new CompetitionVotingManager();
        var title = Kit.Column(
            0,
            Kit.Heading(out scene.hintCompetitionNameText).OneLine(),
            Kit.Caption("Tap the look that suits the theme best"));
        var header = Kit.Row(
            Kit.Space(Theme.TapSize),
            title.Flexible(),
            Kit.Text("", Theme.Strong, Theme.SoftInk).OneLine().Bind(out scene.countText).Sized(Theme.TapSize + 16));
        string[] sides = ["LeftLook", "RightLook"];
        // Select is lazy, so the two panels are set only when the row enumerates this, and a
        // second enumeration would replace them with new ones.
        var looks = sides.Select((name, side) => SimpleMavetteVoteUIController.Build(out scene.panels[side]).Named(name));
        var top = TopBar.TopBarHeight;
        var middle = Kit.Layers(
            Kit.EvenRow(looks).Spaced(8).Aligned(Align.Stretch).Fill(),
            TransitionCanvasController.Build(Theme.Paper, SwapSeconds));
        return StandardScene.Build(
                SceneParts.TopBar,
                new Node("Paper").Filled(Theme.Paper).Fill(),
                header.AlongTop(HeaderHeight, top, Theme.Gap),
                middle.Fill(new Insets(Top: top + HeaderHeight, Bottom: VoteSceneGoalRewards.Height)),
                VoteSceneGoalRewards.Build(out scene.voteSceneGoalRewards),
                CompetitionInfo.Build(out scene.competitionInfo),
                Kit.BackButton(scene.OnQuitButtonClicked).At(Anchor.TopLeft, Theme.Gap, -top - Theme.Gap))
            .With(scene);
    }
}
