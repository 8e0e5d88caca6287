/*
 * Keeps notices by id in static tables and turns them into rows of the current scene's list. The
 * public scheduling methods build a record and pass it through Schedule to Store, which shows a
 * due notice at once and sets a delay for a later one. Both ways end in ShowRow, which looks the
 * id up again. MayOpenList rations how often one id may count as an opening.
 * ShowRemainingNotifications goes through the stored records for a scene, and OnClockJumped adapts
 * them when the clock changes.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

// The table of scheduled notifications. It outlives scenes but is never saved; a record stays until it is tapped or cancelled.
public sealed partial class Notifications
{
    /// <summary>More than a game has at once. A hostile server could announce news without end.</summary>
    private const int Capacity = 200;

    /// <summary>Strangers could bring the same notice back without end, so from then on it opens the list only now and then.</summary>
    private const int OpeningsAtOnce = 5;

    /// <summary>In real seconds.</summary>
    private const double TimePerOpening = 120;

    /// <summary>
    /// Keeps the order in which ids were added. A replaced record keeps its place, so position 0 is
    /// the id that was added first.
    /// </summary>
    private static readonly OrderedDictionary<string, InGameNotification> Scheduled = [];

    private static readonly Dictionary<string, double> OpeningsPaidOff = [];

    /// <summary>
    /// Null scenes become an empty list, which BelongsHere takes as every scene. The callback is
    /// kept in the record, but onShow is not.
    /// </summary>
    public static void ScheduleActionableNotification(
        string upperText, string lowerText, DateTime fireTime, Action? callback, string id,
        IReadOnlyList<string>? activeInScenes = null, Action? onShow = null) =>
        Schedule(id, new(upperText, lowerText, fireTime, callback, InGameNotificationType.Actionable, activeInScenes ?? []), onShow);

    public static void ScheduleExclusiveCompetitionNotification(
        string upperText, string lowerText, DateTime fireTime, Action? callback, string id,
        IReadOnlyList<string>? activeInScenes = null) => Schedule(
        id, new(upperText, lowerText, fireTime, callback, InGameNotificationType.ExclusiveCompetition, activeInScenes ?? []));

    public static void ScheduleCompetitionItemRewardNotification(
        string upperText, string lowerText, DateTime fireTime, Action? callback, string id,
        IReadOnlyList<string>? activeInScenes = null, Action? onShow = null) => Schedule(
        id, new(upperText, lowerText, fireTime, callback, InGameNotificationType.CompetitionItemReward, activeInScenes ?? []), onShow);

    public static void ScheduleCompetitionPlayerChallengeNotification(
        string upperText, string lowerText, DateTime fireTime, Action? callback, string id,
        IReadOnlyList<string>? activeInScenes = null) => Schedule(
        id, new(upperText, lowerText, fireTime, callback, InGameNotificationType.CompetitionPlayerInfoChallenge, activeInScenes ?? []));

    public static void ScheduleCompetitionPlayerChallengeCancelledNotification(
        string upperText, string lowerText, DateTime fireTime, Action? callback, string id,
        IReadOnlyList<string>? activeInScenes = null, Action? onShow = null) => Schedule(
        id,
        new(upperText, lowerText, fireTime, callback, InGameNotificationType.CompetitionPlayerCancelledChallenge, activeInScenes ?? []),
        onShow);

    /// <summary>Adds a row to this scene's list alone, with no record behind it.</summary>
    public static void ShowActionableNotification(string upperText, string lowerText, Action? callback, string id) =>
        Instance?.notificationHolder.AddNotification(upperText, lowerText, id, callback, InGameNotificationType.Actionable);

    public static bool Exists(string id) => Scheduled.ContainsKey(id);

    public static void Cancel(string id, bool disableIfShown = true)
    {
        // A delay that still waits is not stopped: ShowRow finds no record under the id and does
        // nothing.
        Scheduled.Remove(id);
        if (disableIfShown)
        {
            Instance?.notificationHolder.RemoveChild(id);
        }
    }

    /// <summary>Forgets everything before a relaunch.</summary>
    public static void Dispose()
    {
        Scheduled.Clear();
        OpeningsPaidOff.Clear();
        // The flag outlives the scene, so the next scene's list starts open unless StaysClosed is
        // set.
        wasPreviouslyOpened = true;
    }

    private static void Schedule(string id, ActionableInGameNotification notice, Action? onShow = null) => Store(id, notice, onShow);

    /// <summary>A known id only has its record replaced: whoever wants a fresh row cancels it first.</summary>
    internal static void Store(string id, InGameNotification record, Action? onShow)
    {
        // Must be asked before the record is written, since the id exists from then on.
        var isNew = !Exists(id);
        if (isNew && Scheduled.Count == Capacity)
        {
            Cancel(Scheduled.GetAt(0).Key);
        }

        Scheduled[id] = record;
        // In these cases the record only lies in the table: no row is touched and onShow is
        // dropped.
        if (!isNew || Instance is not { } centre || !BelongsHere(record))
        {
            return;
        }

        if (record.FireTime > Clock.Now)
        {
            centre.ShowWhenDue(id, record, onShow);
        }
        else
        {
            // Counted before ShowRow, so that the difference is what it added: 3 rows before and 4
            // after add 1.
            var rows = centre.notificationHolder.GetActiveChildrenCount();
            centre.ShowRow(id, onShow);
            if (!MayOpenList(id))
            {
                centre.previousNotificationCount += centre.notificationHolder.GetActiveChildrenCount() - rows;
            }
        }
    }

    /// <summary>A clock that was set back puts no notice off, and those that fell due during a sleep are shown.</summary>
    internal static void OnClockJumped(TimeSpan jump)
    {
        foreach (var (id, record) in Scheduled.ToList())
        {
            if (jump < TimeSpan.Zero)
            {
                // At 11:50 a jump of -1 hour turns a notice for 12:00 into one for 11:00. The
                // clock then reads 10:50, so it is still ten minutes away.
                Scheduled[id] = record with { FireTime = record.FireTime + jump };
            }
            else if (record.FireTime > Clock.Now - jump && record.FireTime <= Clock.Now && BelongsHere(record))
            {
                // Clock.Now is already the new time. After a jump from 12:00 to 13:00 a notice for
                // 12:30 is shown, but one for 12:00 was due before and is left out.
                Instance?.ShowRow(id, onShow: null);
            }
        }
    }

    private static bool BelongsHere(InGameNotification record) =>
        record.ActiveInScenes.Count == 0 || record.ActiveInScenes.Contains(SceneNames.GetCurrentSceneName());

    private static bool MayOpenList(string id)
    {
        // Each opening costs 120 seconds and at most 600 may be owed. At time 1000 five calls
        // reach 1600 and the sixth, at 1720, is refused; at 1120 one more is granted.
        var paidOff = Math.Max(Clock.RealTime, OpeningsPaidOff.GetValueOrDefault(id)) + TimePerOpening;
        if (paidOff > Clock.RealTime + OpeningsAtOnce * TimePerOpening)
        {
            // A refusal stores nothing, so repeated attempts do not lengthen the wait.
            return false;
        }

        if (OpeningsPaidOff.Count == Capacity)
        {
            // Bounds the table by emptying it whole, which gives each id its full allowance again.
            OpeningsPaidOff.Clear();
        }

        OpeningsPaidOff[id] = paidOff;
        return true;
    }

    private void ShowRemainingNotifications()
    {
        foreach (var (id, record) in Scheduled.Where(entry => BelongsHere(entry.Value)).ToList())
        {
            if (record.IsOngoing || (StartsClosed && record.FireTime <= Clock.Now))
            {
                ShowRow(id, onShow: null);
            }
            else
            {
                ShowWhenDue(id, record, onShow: null);
            }
        }
    }

    /// <summary>
    /// An overdue notice would give a negative time, so it gets a delay of 0.
    /// </summary>
    private void ShowWhenDue(string id, InGameNotification record, Action? onShow) =>
        Tween.Delay(Node, MathF.Max(0, (float)(record.FireTime - Clock.Now).TotalSeconds), () => ShowRow(id, onShow));

    private void ShowRow(string id, Action? onShow)
    {
        if (Scheduled.TryGetValue(id, out var record))
        {
            onShow?.Invoke();
            record.AddTo(notificationHolder, id);
        }
    }
}
