using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>The duels of one visit to the voting scene. Each vote is sent as it is given or, without a connection, with a later one.</summary>
public sealed class VotingBatch
{
    public const int MaxDuels = 10;

    private readonly List<(CompetitionObject Competition, CompetitionEntry Entry)> duels;
    private int correctGuesses;
    private int sent;

    /// <summary>Takes the loaded duels: competition by competition in random order, and in each the least shown first.</summary>
    public VotingBatch()
    {
        var competitions = CompetitionObjectList.All.GetList();
        competitions.Shuffle();
        var loaded = competitions.SelectMany(competition => competition.LoadedVotingEntries
            .OrderBy(entry => entry.sc)
            .Take(MultiplayerSettings.CompetitionEntriesToShowPerCompetition)
            .Select(entry => (competition, entry)));
        duels = [.. loaded.Take(MaxDuels)];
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
        chosen.AdditionalLikes += likes;
        correctGuesses += chosen.Likes == duels[Voted].Entry.usrs.Max(user => user.Likes) ? 1 : 0;
        Voted++;
        if (MultiplayerController.FirebaseAvailable())
        {
            SendVotes();
        }
    }

    /// <summary>Sends what is left of the votes, without waiting for the database, and drops every loaded duel.</summary>
    public FinishedVotingEventArgs Submit()
    {
        SendVotes();
        foreach (var competition in CompetitionObjectList.All)
        {
            competition.LoadedVotingEntries = [];
        }

        return new FinishedVotingEventArgs(Count, Voted, correctGuesses);
    }

    private void SendVotes()
    {
        for (; sent < Voted; sent++)
        {
            Competitions.SubmitVotedCompetitionEntries(duels[sent].Competition, [duels[sent].Entry]);
        }
    }
}
