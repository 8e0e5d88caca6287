using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionObject
{
    /// <summary>An entry counts as completed once no more than this is left of it.</summary>
    public const long CompletionMargin = 1000;

    public const int MaxSkips = 3;

    public GameEvent<CompetitionEntrySaveData, CompetitionCompletionStatus> OnRandomPlayerCompetitionStatusChanged { get; } =
        new(survivesReset: true);

    /// <summary>The player's duel against a random opponent, if she has one here.</summary>
    public CompetitionEntrySaveData? LocalEntry => GetExistingEntrySaveData(MultiplayerController.LocalUserUID);

    /// <summary>Its row in the city's list has something for the player: results, or a first entry.</summary>
    public bool HasNews => GetStatus(LocalEntry) is var status && (status == Completed || (status == None && TimesEntered == 0 && CanShow()));

    /// <inheritdoc cref="DurationWithBuffOf"/>
    public long DurationWithBuff => DurationWithBuffOf(withFriend: false);

    private List<CompetitionEntrySaveData> Entries
    {
        get
        {
            if (Record.Data.MoveOldLayout(MultiplayerController.LocalUserUID))
            {
                SaveData();
            }

            return Record.Data.entries;
        }
    }

    public List<CompetitionEntrySaveData> GetAllEntries() => [.. Entries];

    public CompetitionEntrySaveData? GetExistingEntrySaveData(string entryId) => Entries.Find(entry => entry.id == entryId);

    /// <summary>The record with that id. A missing one is entered now, under the buffs that are running.</summary>
    public CompetitionEntrySaveData GetEntrySaveData(string entryId, bool isFriendDuel = false)
    {
        if (GetExistingEntrySaveData(entryId) is not { } entry)
        {
            entry = new CompetitionEntrySaveData
            {
                id = entryId,
                isFriendDuel = isFriendDuel,
                fullDuration = DurationOf(isFriendDuel),
                doubleRewards = PlayerBuffsSystem.BuffActive(BuffType.DoubleCompetitionRewards),
                halfDuration = PlayerBuffsSystem.BuffActive(BuffType.HalfCompetitionTime),
            };
            Entries.Add(entry);
            SetStatus(entry, Entered);
        }

        return entry;
    }

    /// <summary>The status by the clock, whether or not <see cref="CompleteEntries"/> has got to the entry yet.</summary>
    public CompetitionCompletionStatus GetStatus(CompetitionEntrySaveData? entry) => entry switch
    {
        null => None,
        { status: Entered } when TimeLeft(entry) <= CompletionMargin => Completed,
        _ => entry.status,
    };

    /// <summary>Ends the entries whose time is up. The session does so in every frame, and nothing else does.</summary>
    public void CompleteEntries()
    {
        if (Entries.Count == 0)
        {
            return;
        }

        foreach (var entry in Entries.FindAll(entry => GetStatus(entry) == Completed))
        {
            SetStatus(entry, Completed);
            if (!entry.isFriendDuel)
            {
                AdvanceTutorial();
            }
        }
    }

    public void SetStatus(CompetitionEntrySaveData entry, CompetitionCompletionStatus status)
    {
        if (entry.status == status)
        {
            return;
        }

        entry.status = status;
        entry.entryTimestamp = status switch { None => -1, Entered => MultiplayerController.ServerTime, _ => entry.entryTimestamp };
        SaveData();
        if (!entry.isFriendDuel)
        {
            OnRandomPlayerCompetitionStatusChanged.Raise(entry, status);
        }
    }

    /// <summary>How long an entry made now would last.</summary>
    public long DurationWithBuffOf(bool withFriend) =>
        DurationOf(withFriend) / (PlayerBuffsSystem.BuffActive(BuffType.HalfCompetitionTime) ? 2 : 1);

    public long Duration(CompetitionEntrySaveData entry) =>
        (entry.fullDuration > 0 ? entry.fullDuration : DurationOf(entry.isFriendDuel)) / (entry.halfDuration ? 2 : 1);

    /// <summary>Endless while the server's time is unknown, so that nothing completes by the device's clock.</summary>
    public long TimeLeft(CompetitionEntrySaveData entry) => MultiplayerController.ServerTimeAvailable
        ? Math.Max(0, entry.entryTimestamp + Duration(entry) - MultiplayerController.ServerTime)
        : long.MaxValue;

    /// <summary>From 0 to 1, which it reaches as the entry completes.</summary>
    public float Progress(CompetitionEntrySaveData entry) =>
        Maths.Clamp01(1 - (TimeLeft(entry) - CompletionMargin) / (float)Duration(entry));

    public bool CanSkip(CompetitionEntrySaveData entry) =>
        entry is { canSkip: true, skippedTimes: < MaxSkips, IsUnderway: false } && !TutorialState.IsTutorialActive();

    public void SkipCompetitionTime(CompetitionEntrySaveData entry)
    {
        entry.entryTimestamp -= LengthOfSkip(entry, ++entry.skippedTimes);
        SaveData();
    }

    /// <summary>The server time at which the entry was made, whatever has been skipped since.</summary>
    public long EnteredAt(CompetitionEntrySaveData entry) =>
        entry.entryTimestamp + Enumerable.Range(1, Math.Clamp(entry.skippedTimes, 0, MaxSkips)).Sum(skip => LengthOfSkip(entry, skip));

    public bool DoubleRewards(CompetitionEntrySaveData entry) => entry.doubleRewards;

    public int GetEntryCountWithStatus(CompetitionCompletionStatus status) => Entries.Count(entry => GetStatus(entry) == status);

    public bool CompetitionActiveWithPlayer(string userId) =>
        Entries.Exists(entry => entry.competitorUIDS.Contains(userId) && GetStatus(entry) != None);

    public bool CompetitionActiveWithRandomPlayer() => Entries.Exists(entry => !entry.isFriendDuel && GetStatus(entry) != None);

    internal void BringTimesBackTo(long now)
    {
        foreach (var entry in Entries.Where(entry => EnteredAt(entry) > now))
        {
            var skipped = EnteredAt(entry) - entry.entryTimestamp;
            entry.entryTimestamp = now - (entry.status == Completed ? Duration(entry) : skipped);
            SaveData();
        }
    }

    private long DurationOf(bool withFriend) => ScriptOf(withFriend)?.FakedCompetitionDuration ?? RawDuration;

    /// <summary>The first skip takes half of the whole duration, the second a quarter and the third a ninth.</summary>
    private long LengthOfSkip(CompetitionEntrySaveData entry, int skip) => Duration(entry) / Math.Max(2, skip * skip);

    private void RemoveEntry(CompetitionEntrySaveData entry)
    {
        Entries.Remove(entry);
        entry.Reset();
        SaveData();
    }

    private void AdvanceTutorial()
    {
        if (Name == TutorialState.FirstCompetitionName)
        {
            TutorialState.Reach(TutorialStatus.FirstCompetitionEnded);
        }
        else if (Name == TutorialState.SecondCompetitionName && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.FirstCompetitionEnded))
        {
            TutorialState.Reach(TutorialStatus.SecondCompetitionEnded);
        }
    }
}
