using Vorlique.Game.Core;
using Vorlique.Game.Online;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

/// <summary>What a row or a button shows of one entry from frame to frame, and what a tap on it does.</summary>
/// <param name="phrase">Puts the remaining time into words.</param>
internal sealed class EntryWatch(CompetitionObject competition, CompetitionEntrySaveData entry, Func<string, string>? phrase = null)
{
    public const string NoInternetString = "No Connection";

    private readonly CountdownText countdown = new(phrase);
    private bool checking;

    public CompetitionObject Competition => competition;
    public CompetitionEntrySaveData Entry => entry;
    public CompetitionCompletionStatus Status => competition.GetStatus(entry);
    public bool OffersSkip => Status == Entered && competition.CanSkip(entry);
    public float Progress => Status == Completed ? 1 : competition.Progress(entry);

    public string TimeText => MultiplayerController.ServerTimeAvailable ? countdown.For(competition.TimeLeft(entry)) : NoInternetString;

    /// <summary>Ignored while an earlier tap is still being answered.</summary>
    public void CheckResults()
    {
        if (!checking)
        {
            checking = true;
            competition.CheckResults(entry, _ => checking = false, tryToSkipTime: true);
        }
    }
}
