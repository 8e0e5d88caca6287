using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionObject
{
    private const long LeastTimeWorthSkipping = 5000;

    /// <summary>The player is done with a duel with a friend, and its record is about to be removed.</summary>
    public static readonly GameEvent<CompetitionObject, CompetitionEntrySaveData> OnFriendDuelEnded = new();

    /// <summary>
    /// What a tap on an entry does: it opens the results of an ended one, and offers to skip time of a running one.
    /// <paramref name="callback"/> hears whether the player is being taken to her duel.
    /// </summary>
    public void CheckResults(CompetitionEntrySaveData entry, Action<bool>? callback, bool tryToSkipTime)
    {
        var status = GetStatus(entry);
        var wantsSkip = status == Entered && tryToSkipTime && CanSkip(entry);
        if (status == None || Transition.IsBusy)
        {
            callback?.Invoke(false);
        }
        else if (wantsSkip && entry.unconfirmedLook.Count == 0)
        {
            OfferSkip(entry, callback);
        }
        else if (wantsSkip || status == Completed || !entry.inProgressShown)
        {
            OpenDuel(entry, status, callback).Forget();
        }
        else
        {
            callback?.Invoke(false);
        }
    }

    /// <summary>Pays and closes an entry as the player leaves its results. An entry that is closed already pays nothing.</summary>
    public void SubmitCompetitionOutcome(
        CompetitionOutcome outcome,
        CompetitionEntrySaveData entry,
        CompetitionUserData localUser,
        float starScore,
        IEnumerable<CompetitionReward>? winRewards,
        int receivedVotes)
    {
        if (entry.status == None)
        {
            return;
        }

        if (outcome != CompetitionOutcome.Lose)
        {
            GiveRewards(winRewards);
            if (!entry.isFriendDuel && !IsFaked)
            {
                Record.Data.wonIn = [.. ClothesOf(localUser.ids).Union(Record.Data.wonIn ?? [])];
            }
        }

        SetStatus(entry, None);
        LoadedUsers = [];
        var body = localUser.ids.Find(id => Catalogue.FindClothing(id) is EthnicityClothingObject);
        var result = new CompetitionCompletedEventArgs(outcome, localUser.lc, this, entry.Copy(), body, starScore)
        {
            Competitor = localUser,
            ReceivedVotes = receivedVotes,
        };
        if (entry.isFriendDuel)
        {
            OnFriendDuelEnded.Raise(this, entry);
        }
        else
        {
            Outbox.Add(new CollectedDuel { competitionID = ServerID });
        }

        RemoveEntry(entry);
        EventManager.CompetitionCompleted(result);
        LastCompetitionCompletedArgs = result;
    }

    private void OfferSkip(CompetitionEntrySaveData entry, Action<bool>? callback) => SkipOffer.Open(
        "competition_duration_skipped",
        "SKIP TIME",
        () => "Your results come "
            + TimeFormatter.FormatMilliseconds(Math.Min(TimeLeft(entry), LengthOfSkip(entry, entry.skippedTimes + 1)))
            + $" sooner.\nSkip {entry.skippedTimes + 1} of {MaxSkips}",
        skip: () => SkipCompetitionTime(entry),
        goOn: () => CheckResults(entry, callback, tryToSkipTime: false),
        stillStands: () => TimeLeft(entry) > LeastTimeWorthSkipping && CanSkip(entry),
        onClose: () => callback?.Invoke(false)).Forget();

    private async Task OpenDuel(CompetitionEntrySaveData entry, CompetitionCompletionStatus status, Action<bool>? callback)
    {
        if (status == Completed && !entry.inProgressShown)
        {
            // A crash while she looked at the running duel leaves it in the record, with the likes that it had then.
            (entry.loadedCompetitionEntry, entry.inProgressShown) = (new CompetitionEntry(), true);
        }

        var check = await Competitions.CheckLocalUserCompetitionEntry(entry, this);
        SaveData();
        switch (check)
        {
            case OwnEntryCheck.Found when status == Entered && entry.unconfirmedLook.Count > 0:
                // The game was closed before the answer came. Now that the duel is known to have arrived, she may pay to shorten it.
                entry.loadedCompetitionEntry = new CompetitionEntry();
                Confirm(entry);
                CheckResults(entry, callback, tryToSkipTime: true);
                return;
            case OwnEntryCheck.Found:
                ShowDuel(entry, status);
                break;
            case OwnEntryCheck.Missing when entry.unconfirmedLook.Count > 0:
                TakeBack(entry).Forget();
                break;
            case OwnEntryCheck.Missing:
                WriteOff(entry);
                break;
            case OwnEntryCheck.BuildOutdated:
                UpdateGamePopup.Show();
                break;
            case OwnEntryCheck.Unreachable:
                NoInternetPopup.Show(closeOnBackgroundClick: false);
                break;
        }

        callback?.Invoke(check == OwnEntryCheck.Found);
    }

    private void ShowDuel(CompetitionEntrySaveData entry, CompetitionCompletionStatus status)
    {
        if (status == Completed)
        {
            Current = this;
            CompetitionCompletedManager.CurrentEntrySaveData = entry;
            Transition.LoadScene(entry.isFriendDuel
                ? SceneNames.COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME
                : SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME);
        }
        else
        {
            (CompetitionInProgressManager.Competition, CompetitionInProgressManager.CurrentEntrySaveData) = (this, entry);
            Transition.LoadScene(SceneNames.COMPETITION_IN_PROGRESS_SCENE_NAME);
        }
    }

    private void WriteOff(CompetitionEntrySaveData entry)
    {
        AlertPopup.Show("Error", "Sorry, this competition entry doesn't exist anymore.");
        if (entry.isFriendDuel)
        {
            OnFriendDuelEnded.Raise(this, entry);
        }
        else
        {
            GiveBackPrice(entry.fee);
        }

        RemoveEntry(entry);
    }
}
