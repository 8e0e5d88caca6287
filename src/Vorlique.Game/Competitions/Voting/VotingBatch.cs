using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>The duels of one visit to the voting scene, at most as many as her round still needs. Each vote is sent as it is given.</summary>
public sealed class VotingBatch
{
    public const int MaxDuels = 10;

    private readonly List<(CompetitionObject Competition, CompetitionEntry Entry)> duels;
    private int correctGuesses;

    /// <summary>Takes the loaded duels: competition by competition in random order, and in each the least shown first.</summary>
    public VotingBatch()
    {
        var competitions = CompetitionObjectList.All.GetList();
        ListExtensions.Shuffle(competitions);
        var loaded = competitions.SelectMany(competition => competition.LoadedVotingEntries
            .OrderBy(entry => entry.sc)
            .Take(MultiplayerSettings.CompetitionEntriesToShowPerCompetition)
            .Select(entry => (competition, entry)));
        duels = [.. loaded.Take(MaxDuels - CompetitionVotingManager.VotesInRound)];
    }

    public int Count => duels.Count;

    public int Voted { get; private set; }

    /// <summary>The duel that waits for a vote; null after the last.</summary>
    public (CompetitionObject Competition, CompetitionEntry Entry)? Current => Voted < Count ? duels[Voted] : null;

    /// <summary>The waiting duel is the first, or of another competition than the one before it.</summary>
    public bool StartsCompetition => Voted == 0 || duels[Voted - 1].Competition != Current?.Competition;

    /// <summary>Gives likes to a competitor of the waiting duel, and moves on to the next.</summary>
    public void Vote(CompetitionUserData chosen, int likes)
    {
        var (competition, entry) = duels[Voted++];
        chosen.AdditionalLikes += likes;
        correctGuesses += chosen.Likes == entry.usrs.Max(user => user.Likes) ? 1 : 0;
        Competitions.SubmitVotedCompetitionEntries(competition, [entry]);
    }

    /// <summary>Ends the round and drops every loaded duel.</summary>
    public FinishedVotingEventArgs Submit()
    {
        foreach (var competition in CompetitionObjectList.All)
        {
            competition.LoadedVotingEntries = [];
        }

        return new FinishedVotingEventArgs(Count, Voted, correctGuesses);
    }
}
