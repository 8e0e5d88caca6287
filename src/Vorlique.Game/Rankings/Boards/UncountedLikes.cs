using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Rankings;

/// <summary>What a result adds to the player's row of the day on which she won it.</summary>
public sealed class UncountedLikes : UncountedResult
{
    public string day = "";
    public TrendingUserData result = new();

    private DatabaseReference Row => MultiplayerController.GetDatabaseReference(DatabaseShard.Leaderboards, $"{LeaderboardDuration.Daily}")
        .Child(day)
        .Child(MultiplayerController.LocalUserUID);

    protected override Task<DataSnapshot> ReadSum() => Row.GetAsync();

    protected override Task AddTo(DataSnapshot sum)
    {
        if (!sum.Exists)
        {
            // A new day begins without her, so reaching its top is news again.
            MultiplayerLeaderboards.SetPlayerInTopOfLeaderboardStatus(LeaderboardDuration.Daily, false);
        }

        return Row.SetRecordAsync(result.AddedTo(sum.As<TrendingUserData>()));
    }
}
