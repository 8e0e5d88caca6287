using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>The player has had the result of a duel against a random opponent.</summary>
public sealed class CollectedDuel : Outgoing
{
    public int competitionID;

    public override Task Send() => CompetitionObjectList.All.Find(each => each.ServerID == competitionID) is { } competition
        ? Competitions.ReleaseStoredEntry(competition, id)
        : Task.CompletedTask;
}
