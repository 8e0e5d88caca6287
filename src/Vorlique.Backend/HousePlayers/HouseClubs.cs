namespace Vorlique.Backend;

/// <summary>What the house players do in clubs. They write the same command leaves as people, and the same functions answer.</summary>
internal sealed class HouseClubs(HouseContent content)
{
    private const int FirstApplicants = 4;
    private const int WeeklyApplicants = 3;

    /// <summary>Each of them may have asked many other clubs too, which all have to hear of it.</summary>
    private const int AcceptedAtOnce = 2;

    /// <summary>Enough for the hard challenge. The other places are left to people.</summary>
    private const int SizeSought = 15;

    /// <summary>Founds those of their own clubs that do not exist. A name that a person has taken stays hers.</summary>
    public void Found(IDatabase database)
    {
        foreach (var plan in content.Society.Clubs)
        {
            var club = Club.Named(database, NodeNames.Live, plan.Name);
            if (!club.Exists && content.MembersOf(plan).Where(player => IsFree(database, player)).ToList() is [var founder, .. var others])
            {
                database.Write(club.Node.Child("core"), DataValue.Record(("description", plan.Description), ("moderator", founder.UserId)));
                others.ForEach(player => Apply(database, club, player));
            }
        }
    }

    /// <summary>Does the next thing that a club is waiting for, and tells whether there was any. Its functions run in between.</summary>
    public bool Tend(IDatabase database, string name) =>
        Club.Named(database, NodeNames.Live, name) is { Moderator: { } moderator } club
        && (new HouseEffort(database, club).CatchUp()
            || (HousePlayer.Owns(moderator)
                ? AcceptApplicants(database, club) || BeginWeek(database, club)
                : ApplyOnceAWeek(database, club)));

    private static bool IsFree(IDatabase database, HousePlayer player) => Club.Of(database, NodeNames.Live, player.UserId) is null;

    private static bool AcceptApplicants(IDatabase database, Club club)
    {
        var applicants = club.Applicants.Take(AcceptedAtOnce).ToList();
        foreach (var applicant in applicants)
        {
            database.Write(club.Request(applicant).Child("response"), ClubAnswers.Accept);
        }

        return applicants.Count > 0;
    }

    /// <summary>Chooses the difficulty, or closes a club that its people have left, so that its members are free for new ones.</summary>
    private bool BeginWeek(IDatabase database, Club club)
    {
        var plan = content.Society.Clubs.FirstOrDefault(plan => plan.Name == club.Name);
        if (plan is null && club.Members.All(HousePlayer.Owns))
        {
            database.Write(club.Node.Child("command"), 0);
            return true;
        }

        if (database.Read(club.Choice).Integer != (long)Difficulty.NotSelected)
        {
            return false;
        }

        var hardest = ChallengeSettings.HardestFor(club.Members.Count);
        database.Write(club.Choice, Math.Min((long)hardest, (long)(plan?.Difficulty ?? Difficulty.Easy)));
        database.Write(club.ListRow.Child("timestamp"), database.Now);
        return true;
    }

    private bool ApplyOnceAWeek(IDatabase database, Club club)
    {
        var week = ChallengeSettings.Read(database, club.Mode).Running;
        var lastVisit = club.Node.Child("houseApplied");
        var visited = database.Read(lastVisit).Text;
        if (visited == week.Key)
        {
            return false;
        }

        var waiting = club.Applicants;
        var room = SizeSought - club.Members.Count - waiting.Count(HousePlayer.Owns);
        var applicants = content.Players
            .Where(player => !waiting.Contains(player.UserId) && IsFree(database, player))
            .OrderBy(player => database.Count(Roster.Applications(club.Mode, player.UserId)))
            .Take(Math.Min(room, visited is null ? FirstApplicants : WeeklyApplicants))
            .ToList();
        applicants.ForEach(player => Apply(database, club, player));
        database.Write(lastVisit, week.Key);
        return true;
    }

    private void Apply(IDatabase database, Club club, HousePlayer player)
    {
        var messages = content.Society.Applications;
        var request = Club.Profile(club.Mode, player.UserId).Child("guildRequests").Child(club.Name);
        database.Write(request, messages[player.Number % messages.Length]);
    }
}
