using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The scene that shows a running duel, once.</summary>
public sealed class CompetitionInProgressManager : Component
{
    private const float FooterHeight = 360;

    private DuelStage stage = null!;
    private Label titleText = null!;

    /// <summary>The running entry to show; set before the scene loads.</summary>
    public static CompetitionEntrySaveData? CurrentEntrySaveData { get; set; }

    /// <summary>That entry's competition. The current one stays, because the player may be dressing for it.</summary>
    public static CompetitionObject? Competition { get; set; }

    public static Node Build()
    {
        var scene = new CompetitionInProgressManager();
        var footer = Kit.Card(
            Kit.Heading(out scene.titleText).OneLine(),
            Kit.Paragraph("The duel is on. Come back for the result!"),
            Kit.MainButton("Back", () => Transition.LoadScene(SceneNames.WayBack), Icons.Back));
        return StandardScene.Build(
                SceneParts.TopBar,
                DuelStage.Build(out scene.stage, SimpleMavetteInProgressUIController.Build, FooterHeight),
                footer.AlongBottom(offset: Theme.Gap, sideMargin: Theme.Gap))
            .With(scene);
    }

    protected override void OnFirstFrame()
    {
        var duel = CurrentEntrySaveData?.loadedCompetitionEntry;
        if (CurrentEntrySaveData is { } entry)
        {
            // Forgetting the duel makes the results download it again, with the likes it has by then.
            (entry.inProgressShown, entry.loadedCompetitionEntry) = (true, new CompetitionEntry());
            Competition?.SaveData();
        }

        titleText.Text = Competition?.Name ?? "";
        if (LocalCompetitor.FindOrLeave(duel) is { } localUser)
        {
            stage.Show(localUser, duel!.usrs.First(user => user != localUser));
        }
    }

    protected override void OnDisable() => CurrentEntrySaveData = null;
}
