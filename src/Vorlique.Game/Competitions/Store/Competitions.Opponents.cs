using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

public static partial class Competitions
{
    /// <summary>Sees to it that <see cref="CompetitionObject.LoadedUsers"/> holds an opponent, made up if the pool has none.</summary>
    /// <returns>False when the database cannot be asked.</returns>
    public static async Task<bool> LoadRandomOpponentsFromServer(CompetitionObject competition)
    {
        if (!CanRead)
        {
            return false;
        }

        if (competition.LoadedUsers.Count == 0)
        {
            var drawn = await MultiplayerController.WithOverlay(() => GetServerUsersForDuelAsync(competition, 1));
            competition.LoadedUsers = drawn.Count > 0 ? drawn : [GeneratedOpponents.GetFakeGeneratedUserData()];
        }

        return true;
    }

    /// <summary>Takes players from the front of the pool and sends them to its back. After a failure it gives those it has.</summary>
    public static async Task<List<CompetitionUserData>> GetServerUsersForDuelAsync(CompetitionObject competition, int numberOfEntries)
    {
        List<CompetitionUserData> drawn = [];
        if (!CanRead)
        {
            return drawn;
        }

        try
        {
            // One more than wanted, because the player may be among them.
            var front = await ListOf(competition, I).OrderByChild(ShowCountField).LimitToFirst(numberOfEntries + 1).GetAsync();
            drawn.AddRange(
                from node in front.Children
                let member = node.TryAs<CompetitionInactiveUserData>()
                where node.Key != Me && member is { ids.Count: > 0 }
                select new CompetitionUserData(node.Key, member.name, member.ids, 0));

            // Members without a look go to the back too, or they would stay in front for good.
            var spared = drawn.Skip(numberOfEntries).Select(member => member.UID).Append(Me);
            await SendToBack(competition, [.. front.Children.Select(node => node.Key).Except(spared)]);
        }
        catch (Exception error) when (error.IsRemote())
        {
            Log.Info("Task of retrieving server user faulted. Message: " + error.Message);
            error.Report();
        }

        return drawn;
    }

    private static async Task SendToBack(CompetitionObject competition, List<string> members)
    {
        if (members.Count == 0)
        {
            return;
        }

        var pool = ListOf(competition, I);
        var back = await pool.OrderByChild(ShowCountField).LimitToLast(1).GetAsync();
        var place = back.Children.FirstOrDefault()?.Child(ShowCountField).AsLong() ?? 0;
        foreach (var member in members)
        {
            await pool.Child(member).Child(ShowCountField).SetAsync(++place);
        }
    }
}
