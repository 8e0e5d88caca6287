/*
 * Draws a board on its first frame and then keeps watch for the end of its period. Loaded rows
 * count as none once their period is over, and that starts a read every few seconds. The old
 * picture stays up until a read brings rows of the new period.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;

namespace Vorlique.Game.Rankings;

/// <summary>Shows a loaded board. If its period ends while she looks, the next one takes its place as soon as it has leaders.</summary>
internal sealed class ShownBoard(LeaderboardDuration duration, Action show) : Component
{
    private const float SecondsBetweenReads = 5;

    private string Period => MultiplayerLeaderboards.GetLeaderboardServerReferencePath(duration);

    private int Rows => MultiplayerLeaderboards.GetLoadedRows(duration).Count;

    protected override void OnFirstFrame()
    {
        show();
        Run(FollowTheCalendar());
    }

    private IEnumerable<Wait> FollowTheCalendar()
    {
        while (true)
        {
            yield return Wait.Until(() => Rows == 0);
            // Reading goes on until the board shown is of the present period and has a podium's 3
            // rows. A read of 2 rows is shown, but the loop continues.
            for (var shown = (Period: "", Rows: 0); shown.Period != Period || shown.Rows < MultiplayerLeaderboards.RowsOfAContest;)
            {
                yield return Wait.Until(MultiplayerController.FirebaseAvailable);
                var read = MultiplayerLeaderboards
                    .LoadTopTrendingUsersFromServer(duration, createNotifications: false, LeaderboardType.AccruedLikes)
                    .Succeeds();
                // Waiting for completion keeps read.Result from blocking the frame.
                yield return Wait.Until(() => read.IsCompleted);
                // The board is drawn again only if the period or the number of rows has changed.
                if (read.Result && shown != (Period, Rows))
                {
                    shown = (Period, Rows);
                    show();
                }

                yield return Wait.Seconds(SecondsBetweenReads);
            }
        }
    }
}
