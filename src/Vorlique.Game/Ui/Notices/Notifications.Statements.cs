using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

// The features state from their own records what there is to tell now, and the rows follow. Only what was dismissed is remembered.
public sealed partial class Notifications
{
    /// <summary>More than a game has at once. A hostile server could announce news without end.</summary>
    private const int Capacity = 200;

    /// <summary>Strangers could bring the same notice back without end, so from then on it opens the list only now and then.</summary>
    private const int OpeningsAtOnce = 5;

    /// <summary>In real seconds.</summary>
    private const double TimePerOpening = 120;

    private static readonly List<Func<IEnumerable<InGameNotification>>> Sources = [];

    /// <summary>Events that no record tells of, by their ids.</summary>
    private static readonly OrderedDictionary<string, (DateTime FireTime, InGameNotification Notice)> Scheduled = [];

    private static readonly HashSet<(string Id, string Subject)> Known = [];
    private static readonly HashSet<(string Id, string Subject)> Dismissed = [];
    private static readonly Dictionary<string, double> OpeningsPaidOff = [];

    private static IEnumerable<InGameNotification> Statements => Sources
        .SelectMany(source => source())
        .Concat(Scheduled.Values.Where(each => each.FireTime <= Clock.Now).Select(each => each.Notice))
        .OrderBy(notice => notice.Type switch
        {
            // Later rows lie on top: the player looks for her entries, and then for what she can win.
            InGameNotificationType.BuffDuration => 0,
            InGameNotificationType.Actionable => 1,
            InGameNotificationType.Competition or InGameNotificationType.PlayerCompetition => 3,
            _ => 2,
        });

    /// <summary>Has a feature asked, about twice a second, what it has to tell.</summary>
    public static void AddSource(Func<IEnumerable<InGameNotification>> source) => Sources.Add(source);

    public static void ScheduleActionableNotification(
        string upperText, string lowerText, DateTime fireTime, Action? callback, string id,
        IReadOnlyList<string>? activeInScenes = null, Action? onShow = null) =>
        Schedule(fireTime, new(id, upperText, lowerText, callback) { ActiveInScenes = activeInScenes ?? [], OnShow = onShow });

    public static bool Exists(string id) =>
        Scheduled.ContainsKey(id) || Statements.Any(notice => notice.Id == id && !IsDismissed(notice));

    /// <summary>Takes a notice away. One that still holds comes back only with news.</summary>
    public static void Cancel(string id)
    {
        Scheduled.Remove(id);
        Dismissed.UnionWith(Statements.Where(notice => notice.Id == id).SelectMany(SubjectsOf));
        Instance?.notificationHolder.RemoveChild(id);
    }

    /// <summary>Forgets everything before a relaunch.</summary>
    public static void Dispose()
    {
        Scheduled.Clear();
        Known.Clear();
        Dismissed.Clear();
        OpeningsPaidOff.Clear();
        wasPreviouslyOpened = true;
    }

    /// <summary>A clock that was set back puts no notice off.</summary>
    internal static void OnClockJumped(TimeSpan jump)
    {
        foreach (var (id, (fireTime, notice)) in Scheduled.Where(_ => jump < TimeSpan.Zero).ToList())
        {
            Scheduled[id] = (fireTime + jump, notice);
        }
    }

    private static void Schedule(DateTime fireTime, ActionableInGameNotification notice)
    {
        if (Scheduled.Count == Capacity && !Scheduled.ContainsKey(notice.Id))
        {
            Scheduled.RemoveAt(0);
        }

        Scheduled[notice.Id] = (fireTime, notice);
    }

    private static IEnumerable<(string Id, string Subject)> SubjectsOf(InGameNotification notice) =>
        notice.Subjects.Select(subject => (notice.Id, subject));

    private static bool IsDismissed(InGameNotification notice) => SubjectsOf(notice).All(Dismissed.Contains);

    private static bool BelongsHere(InGameNotification notice) =>
        !IsDismissed(notice) && (notice.ActiveInScenes.Count == 0 || notice.ActiveInScenes.Contains(SceneNames.GetCurrentSceneName()));

    private static bool MayOpenList(string id)
    {
        var paidOff = Math.Max(Clock.RealTime, OpeningsPaidOff.GetValueOrDefault(id)) + TimePerOpening;
        if (paidOff > Clock.RealTime + OpeningsAtOnce * TimePerOpening)
        {
            return false;
        }

        if (OpeningsPaidOff.Count == Capacity)
        {
            OpeningsPaidOff.Clear();
        }

        OpeningsPaidOff[id] = paidOff;
        return true;
    }

    /// <returns>Whether the list opens for a row.</returns>
    private bool Restate()
    {
        var statements = Statements.ToList();
        var subjects = statements.SelectMany(SubjectsOf).ToHashSet();
        Known.IntersectWith(subjects);
        Dismissed.IntersectWith(subjects);

        var rows = statements.FindAll(BelongsHere);
        notificationHolder.Keep(rows.Select(notice => notice.Id));
        var opens = rows.Count(Tell) > 0;
        notificationHolder.Raise(rows.SkipWhile(notice => !notice.StaysOnTop).Select(notice => notice.Id));
        return opens;
    }

    /// <returns>Whether the list opens for it.</returns>
    private bool Tell(InGameNotification notice)
    {
        var isNews = SubjectsOf(notice).Count(Known.Add) > 0;
        if (isNews && !notice.IsOngoing && !notificationHolder.IsHeld)
        {
            notificationHolder.RemoveChild(notice.Id);
        }

        var isNewHere = !notificationHolder.HasNotification(notice.Id);
        notificationHolder.AddNotification(notice);
        if (isNews)
        {
            notice.OnShow?.Invoke();
        }

        return isNews ? MayOpenList(notice.Id) : isNewHere && !notice.IsOngoing;
    }
}
