namespace Vorlique.Game.Ui;

/// <summary>The kinds of row in the notification list.</summary>
public enum InGameNotificationType
{
    Competition = 0,
    Actionable = 2,
    ExclusiveCompetition = 4,
    CompetitionItemReward = 5,
    BuffDuration = 7,
    CompetitionPlayerInfoChallenge = 8,
    PlayerCompetition = 9,
    CompetitionPlayerCancelledChallenge = 10,
}

/// <summary>A row that is due at a local time, in some scenes or, with none named, in all.</summary>
public abstract record InGameNotification(InGameNotificationType Type, DateTime FireTime, IReadOnlyList<string> ActiveInScenes)
{
    /// <summary>A new scene shows the row as it opens, without looking at the time.</summary>
    public virtual bool IsOngoing => false;

    public abstract void AddTo(NotificationHolder list, string id);
}

/// <summary>A notice of two lines that does something when it is tapped.</summary>
public sealed record ActionableInGameNotification(
    string UpperText,
    string LowerText,
    DateTime FireTime,
    Action? ActionOnClick,
    InGameNotificationType Type,
    IReadOnlyList<string> ActiveInScenes) : InGameNotification(Type, FireTime, ActiveInScenes)
{
    public override void AddTo(NotificationHolder list, string id) =>
        list.AddNotification(UpperText, LowerText, id, ActionOnClick + (() => Notifications.Cancel(id)), Type);
}
