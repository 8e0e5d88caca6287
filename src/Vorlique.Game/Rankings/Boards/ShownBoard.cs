using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Rankings;

/// <summary>Shows a loaded board. If its period ends while she looks, the next one takes its place as soon as it has leaders.</summary>
internal sealed class ShownBoard(LeaderboardDuration duration, Action show) : Component
{
    private const float SecondsBetweenReads = 5;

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
            show();
            while (Rows < MultiplayerLeaderboards.RowsOfAContest)
            {
                MultiplayerLeaderboards.LoadTopTrendingUsersFromServer(duration, createNotifications: false, LeaderboardType.AccruedLikes)
                    .InBackground();
                yield return Wait.Seconds(SecondsBetweenReads);
            }

            show();
        }
    }
}
