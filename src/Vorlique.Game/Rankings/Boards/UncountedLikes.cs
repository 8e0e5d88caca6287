using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Rankings;

/// <summary>What a result adds to the player's row of the day on which she won it.</summary>
public sealed class UncountedLikes : Outgoing
{
    public string day = "";
    public TrendingUserData result = new();

    /// <summary>What an older game found in the row before it tried to add this.</summary>
    public string sumBefore = "";

    private DatabaseReference Row => MultiplayerController.GetDatabaseReference(DatabaseShard.Leaderboards, $"{LeaderboardDuration.Daily}")
        .Child(day)
        .Child(MultiplayerController.LocalUserUID);

    /// <summary>Only she adds to the row, and one result after another.</summary>
    public override async Task Send()
    {
        var row = Row;
        var sum = await row.GetAsync();
        if (sumBefore != "" && sumBefore != sum.Json)
        {
            return;
        }

        if (!sum.Exists)
        {
            // A new day begins without her, so reaching its top is news again.
            MultiplayerLeaderboards.SetPlayerInTopOfLeaderboardStatus(LeaderboardDuration.Daily, false);
        }

        await row.Once(id).SetRecordAsync(result.AddedTo(sum.As<TrendingUserData>()));
    }
}
