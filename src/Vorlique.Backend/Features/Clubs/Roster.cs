namespace Vorlique.Backend;

/// <summary>Moves players into and out of a club, keeping its members, its row in the list and their profiles in step.</summary>
internal sealed class Roster(IDatabase database, Club club)
{
    /// <summary>The clubs that a player has asked to join. No client reads it.</summary>
    public static NodePath Applications(string mode, string userId) => Club.Root(mode).Child("Applications").Child(userId);

    public static void DropRequestsOf(IDatabase database, string mode, string userId)
    {
        foreach (var name in database.Keys(Applications(mode, userId)))
        {
            new Roster(database, Club.Named(database, mode, name)).DropRequest(userId);
        }
    }

    public void Found(string founder)
    {
        database.Write(club.Choice, (long)Difficulty.NotSelected);
        database.Write(club.ListRow.Child("timestamp"), database.Now);
        Admit(founder);
    }

    public void AddRequest(string userId, DataValue message)
    {
        database.Write(club.Request(userId), PlayersFeature.FaceOf(database, club.Mode, userId));
        database.Write(club.JoinMessages.Child(userId), message);
        database.Write(Applications(club.Mode, userId).Child(club.Name), true);
    }

    public void DropRequest(string userId)
    {
        database.Write(club.Request(userId), DataValue.Missing);
        database.Write(club.JoinMessages.Child(userId), DataValue.Missing);
        database.Write(Applications(club.Mode, userId).Child(club.Name), DataValue.Missing);
    }

    public void Admit(string userId)
    {
        DropRequestsOf(database, club.Mode, userId);
        database.Write(club.Member(userId), PlayersFeature.FaceOf(database, club.Mode, userId).With(["since"], database.Now));
        database.Write(Membership(userId), club.Name);
        UpdateListRow();
    }

    public void Dismiss(string userId)
    {
        if (!club.HasMember(userId))
        {
            return;
        }

        List<string> others = [.. club.Members.Where(member => member != userId)];
        if (others is [])
        {
            Disband();
            return;
        }

        if (club.IsLedBy(userId))
        {
            database.Write(club.Node.Child("core/moderator"), others.OrderBy(HousePlayer.Owns).ThenBy(club.JoinedAt).First());
        }

        Release(userId);
        database.Write(club.Member(userId), DataValue.Missing);
        UpdateListRow();
    }

    /// <summary>Leaves nothing that a later club of the same name would inherit.</summary>
    public void Disband()
    {
        Release(club.Members);

        // A deletion would free what the messages are booked at, while the journal keeps telling of them.
        database.Prune(NodePath.Root(DatabaseShard.Chat).Child(club.Mode).Child("Guilds").Child(club.Name));
        List<NodePath> traces =
        [
            .. club.Applicants.Select(applicant => Applications(club.Mode, applicant).Child(club.Name)),
            .. KeptProgress(),
            club.JoinMessages,
            club.ListRow,
            club.Node,
        ];
        traces.ForEach(node => database.Write(node, DataValue.Missing));
    }

    public void EraseProgressOf(string userId)
    {
        foreach (var progress in KeptProgress())
        {
            database.Write(progress.Child(userId), DataValue.Missing);
        }
    }

    public void UpdateListRow()
    {
        database.Write(club.ListRow.Child("memberCount"), club.Members.Count);
        database.Write(club.ListRow.Child("iconID"), database.Read(club.Member(club.Moderator!).Child("iconID")));
    }

    private IEnumerable<NodePath> KeptProgress()
    {
        var season = ChallengeSettings.Read(database, club.Mode).Running.Season;
        return Week.AllOf(season - 1).Concat(Week.AllOf(season)).Select(club.Progress);
    }

    /// <summary>Notes for each of them how far the club has got, since her game may be closed. The game pays what she has earned.</summary>
    private void Release(params IEnumerable<string> members)
    {
        const string Challenges = "challenges";
        var former = DataValue.Missing.With([club.Name, Challenges], database.Read(club.Node.Child(Challenges)));
        foreach (var userId in members)
        {
            database.Write(Membership(userId), DataValue.Missing);
            database.Write(NodePath.Parse($"Default/{club.Mode}/Players/{userId}/formerClub"), former);
        }
    }

    private NodePath Membership(string userId) => Club.Profile(club.Mode, userId).Child("guildName");
}
