/*
 * Builds the scene's nodes: a top bar, the stage with both looks, and a footer card with the
 * buttons to go back or start the duel.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

public sealed partial class CompetitionFriendPlayerEnterManager
{
    private const float FooterHeight = 360;

    public static Node Build()
    {
        // The instance comes first because the builders below fill its titleText and stage through
        // out arguments, and its FinishEntering handles the main button.
        var scene = new CompetitionFriendPlayerEnterManager();
        var footer = Kit.Card(
            Kit.Heading(out scene.titleText).OneLine(),
            Kit.Paragraph("Ready? The voters will pick the winner."),
            Kit.Row(
                Kit.IconButton("Back", Icons.Back, BackToDressing, ButtonKind.Quiet, Theme.ButtonHeight),
                Kit.MainButton("Start the duel", scene.FinishEntering, Icons.Duel).Flexible()));
        return StandardScene.Build(
                SceneParts.TopBar,
                DuelStage.Build(out scene.stage, isLocal => SimpleMavetteEnteredUIController.Build(isLocal), FooterHeight),
                footer.AlongBottom(offset: Theme.Gap, sideMargin: Theme.Gap).With(new PopIn()))
            .With(scene)
            .With(new FriendDuelGuard());
    }

    /// <summary>
    /// Going back leaves the entry as it is; only FinishEntering calls Cleanup.
    /// </summary>
    private static void BackToDressing() => Transition.LoadScene(SceneNames.DRESSUP_SCENE_NAME);
}
