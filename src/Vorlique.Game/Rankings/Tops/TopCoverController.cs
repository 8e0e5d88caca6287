using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>The cover of one board. While the board has too few rows, nobody is on it.</summary>
public sealed partial class TopCoverController(LeaderboardDuration duration) : Component
{
    private SimpleMavetteController simpleModelCtrl = null!;
    private SimpleMavetteTopsUIController labels = null!;
    private Label issue = null!;
    private Node vacancy = null!;
    private Node vacancyText = null!;

    private void ShowLeader()
    {
        var rows = MultiplayerLeaderboards.GetLoadedRows(duration);
        issue.Text = IssueOf(duration);
        vacancy.Active = vacancyText.Active = rows.Count < MultiplayerLeaderboards.RowsOfAContest;
        if (vacancy.Active)
        {
            simpleModelCtrl.DisableController();
            return;
        }

        var leader = rows.MaxBy(row => row.AC)!;
        simpleModelCtrl.ResetController();
        simpleModelCtrl.Setup(leader, withBackground: false);
        labels.SetLikes(leader.AC);
    }
}
