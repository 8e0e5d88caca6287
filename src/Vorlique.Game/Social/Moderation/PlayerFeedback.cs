/*
 * Turns a reported chat message into a queued SentReport, and puts device details next to a
 * player's reports. SendReportAsync turns a report down when the build is outdated, the message is
 * already reported or the quota is spent, in that order; otherwise it queues the report and tries
 * to settle it behind the overlay. A report counts towards the quota while it waits in the outbox,
 * and after delivery through NoteReported, which SentReport.OnDone calls. The count is held in a
 * static field, the keys of reported messages in a saved record.
 */
using System.Runtime.InteropServices;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Publisher;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>
/// None means that the report was delivered. Connection is returned both for an outdated build and
/// for a report that was settled but refused.
/// </summary>
public enum ReportPlayerMessageFailureReason
{
    None = 0,
    Other = 1,
    AlreadyReported = 2,
    Connection = 3,
    TooManyReports = 4,

    /// <summary>It goes out as soon as there is a connection.</summary>
    Waiting = 5,
}

/// <summary>Leaves reports for the operators: each message once, and a few in one run of the game.</summary>
public static class PlayerFeedback
{
    private const int MaxReportableMessagesPerSession = 5;
    /// <summary>
    /// Keeps the saved list short: with 50 keys in it, the next one pushes out the oldest.
    /// </summary>
    private const int MostRemembered = 50;

    private static readonly SavedRecord<PlayerFeedbackSystemSaveData> Record = new("PlayerFeedbackSystemSaveData");

    // A relaunch keeps the count, but the next player on this device starts her own.
    private static (string Reporter, int Count) reported;

    public static async Task<ReportPlayerMessageFailureReason> SendReportAsync(ChatMessage message, PlayerChatOffense reason)
    {
        // Reports still in the outbox aren't in the record yet, so their message keys are gathered
        // here for both the duplicate check and the quota.
        var waiting = Outbox.All<SentReport>().Select(sent => sent.report.messageUID).ToList();
        if (MultiplayerSettings.BuildOutdated)
        {
            return ReportPlayerMessageFailureReason.Connection;
        }

        if (Record.Data.reportedMessages.Concat(waiting).Contains(message.Key))
        {
            return ReportPlayerMessageFailureReason.AlreadyReported;
        }

        // Delivered and waiting reports add up: with 3 delivered and 2 waiting, 3 + 2 reaches 5
        // and the next one is turned down.
        if (ReportedBy(MultiplayerController.LocalUserUID) + waiting.Count >= MaxReportableMessagesPerSession)
        {
            return ReportPlayerMessageFailureReason.TooManyReports;
        }

        // NewChild serves only to get a key here. SentReport.Send writes under that fixed key, so
        // a repeated attempt aims at the same entry.
        var sent = new SentReport
        {
            reportedUID = message.sender.UID,
            key = ReportsAbout(message.sender.UID).NewChild().Key,
            report = new()
            {
                reporterUID = MultiplayerController.LocalUserUID,
                message = message.message,
                messageUID = message.Key,
                cityServerID = CityObject.CurrentlyAt?.ServerID ?? 0,
                reason = reason,
                ts = MultiplayerController.ServerTime,
            },
        };
        // Queued before the attempt, so that a report that can't be settled now stays behind to go
        // out later.
        Outbox.Add(sent);
        return !await MultiplayerController.WithOverlay(() => Outbox.TrySettle(sent)) ? ReportPlayerMessageFailureReason.Waiting
            : sent.WasRefused ? ReportPlayerMessageFailureReason.Connection
            : ReportPlayerMessageFailureReason.None;
    }

    /// <summary>Puts a description of this device beside the reports about the player.</summary>
    public static Task UpdatePlayerStatsAsync() => !MultiplayerController.IsServed
        ? Task.CompletedTask
        : About(MultiplayerController.LocalUserUID).Child("Stats").SetRecordAsync(new PlayerStats
        {
            name = $"{MultiplayerController.AuthenticatedWith} : {MultiplayerController.LocalUserUID}",
            os = RuntimeInformation.OSDescription,
            appVersion = SystemUtils.AppVersion,
            firstAppVersion = FirstPlayedVersionAndDate.GetFirstPlayedVersion(),
            firstLoginDate = FirstPlayedVersionAndDate.GetFirstLoginDate(),
            deviceModel = RuntimeInformation.RuntimeIdentifier,
            screenSize = FormattableString.Invariant($"{Screen.Width * Screen.PixelsPerUnit:0}x{Screen.Height * Screen.PixelsPerUnit:0}"),
            hasPremium = MultiplayerController.AuthenticatedWith.IsAccount(),
        }).Succeeds();

    internal static DatabaseReference ReportsAbout(string playerUID) => About(playerUID).Child("Reports");

    internal static void NoteReported(PlayerReport report)
    {
        // ReportedBy gives 0 for anyone but the last reporter, so the count starts again at 1 when
        // another player's report is delivered.
        reported = (report.reporterUID, ReportedBy(report.reporterUID) + 1);
        Record.Change(data => data.reportedMessages = [.. data.reportedMessages.Append(report.messageUID).TakeLast(MostRemembered)]);
    }

    private static int ReportedBy(string reporter) => reported.Reporter == reporter ? reported.Count : 0;

    private static DatabaseReference About(string playerUID) =>
        MultiplayerController.GetDatabaseReference(DatabaseShard.Default, "Feedback").Child("Players").Child(playerUID);
}
