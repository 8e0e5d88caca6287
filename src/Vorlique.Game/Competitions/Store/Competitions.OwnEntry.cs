using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>How looking for the player's own duel ended. Only <see cref="Missing"/> says that it is gone.</summary>
public enum OwnEntryCheck
{
    Found,
    Missing,
    Unreachable,
    BuildOutdated,
}

public static partial class Competitions
{
    /// <summary>Writes the duel over any earlier one of the player's in this competition, and tells whether that worked.</summary>
    public static async Task<bool> EnterCompetitionWithRandomPlayer(CompetitionObject competition, CompetitionEntry entry)
    {
        if (!ValidateCompetitionEntry(entry))
        {
            Log.Warning("Failed entering competition!");
            return false;
        }

        return await ListOf(competition, A).Child(entry.uid).Once().SetRecordAsync(entry).Succeeds();
    }

    /// <summary>Sees to it that the record holds its duel as the database has it. An ended duel moves to the stored list.</summary>
    public static async Task<OwnEntryCheck> CheckLocalUserCompetitionEntry(CompetitionEntrySaveData record, CompetitionObject competition)
    {
        if (!CanRead)
        {
            return MultiplayerController.FirebaseAvailable() ? OwnEntryCheck.BuildOutdated : OwnEntryCheck.Unreachable;
        }

        if (!IsMine(record.id))
        {
            return OwnEntryCheck.Missing;
        }

        return record.loadedCompetitionEntry is { uid.Length: > 0 }
            ? OwnEntryCheck.Found
            : await MultiplayerController.WithOverlay(() => DownloadOwnEntry(record, competition));
    }

    public static async Task MoveEndedCompetitionEntryToStoredList(CompetitionObject competition, CompetitionEntry entry)
    {
        await ListOf(competition, S).Child(entry.uid).Once().SetRecordAsync(entry);
        await ListOf(competition, A).Child(entry.uid).Once().RemoveAsync();
    }

    /// <summary>Tells the backend that it need no longer keep the player's ended duel against a random opponent.</summary>
    internal static async Task ReleaseStoredEntry(CompetitionObject competition, string writeId)
    {
        // It may not have got into the stored list when she looked at it. Her next duel takes its place by itself.
        var running = ListOf(competition, A).Child(Me);
        if (ToEntry(await running.GetAsync(), A) is { } duel && competition.LocalEntry is null)
        {
            await ListOf(competition, S).Child(Me).SetRecordAsync(duel);
            if (competition.LocalEntry is null)
            {
                await running.RemoveAsync();
            }
        }

        await PlayerProfiles.Own("uncollected").Child(competition.ServerID).Once(writeId).RemoveAsync();
    }

    private static async Task<OwnEntryCheck> DownloadOwnEntry(CompetitionEntrySaveData record, CompetitionObject competition)
    {
        var isMoved = true;
        foreach (var listName in new[] { A, S })
        {
            if (await TryRead(ListOf(competition, listName).Child(record.id)) is not { } node)
            {
                return OwnEntryCheck.Unreachable;
            }

            if (ToEntry(node, listName) is { } duel && !IsPreviousDuel(duel, record, competition))
            {
                if (listName == A && competition.GetStatus(record) == CompetitionCompletionStatus.Completed)
                {
                    var move = MoveEndedCompetitionEntryToStoredList(competition, duel);
                    if (record.isFriendDuel)
                    {
                        // Two friends must see one result, so only the stored one counts.
                        isMoved = await move.Succeeds();
                        continue;
                    }

                    move.InBackground();
                }

                record.loadedCompetitionEntry = duel;
                return OwnEntryCheck.Found;
            }
        }

        return isMoved ? OwnEntryCheck.Missing : OwnEntryCheck.Unreachable;
    }

    /// <summary>The stored list keeps the player's last ended duel under the same key as her next one.</summary>
    private static bool IsPreviousDuel(CompetitionEntry duel, CompetitionEntrySaveData record, CompetitionObject competition) =>
        duel.IsAStoredCompetition && !record.isFriendDuel && duel.ts < competition.EnteredAt(record);
}
