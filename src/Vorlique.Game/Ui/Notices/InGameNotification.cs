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

/// <summary>Something that is true now, and the row that tells of it.</summary>
public abstract record InGameNotification(string Id, InGameNotificationType Type)
{
    /// <summary>With none named, the row shows in every scene.</summary>
    public IReadOnlyList<string> ActiveInScenes { get; init; } = [];

    /// <summary>What the row tells of. One more is news and opens the list; a row whose every subject was dismissed stays away.</summary>
    public IReadOnlyList<string> Subjects { get; init; } = [Id];

    /// <summary>Runs when the row brings news.</summary>
    public Action? OnShow { get; init; }

    /// <summary>A row that counts down is there as a scene opens, and leaves the list as it was.</summary>
    public virtual bool IsOngoing => false;

    /// <summary>Later news goes below this row.</summary>
    public bool StaysOnTop { get; init; }

    /// <summary>Fills a new row, or brings one up to date.</summary>
    public abstract void SetUp(NotificationTracker row);
}

/// <summary>A notice of two lines that does something when it is tapped, and is then dismissed.</summary>
public sealed record ActionableInGameNotification(
    string Id, string UpperText, string LowerText, Action? ActionOnClick, InGameNotificationType Type = InGameNotificationType.Actionable,
    Picture? Picture = null) : InGameNotification(Id, Type)
{
    public override void SetUp(NotificationTracker row) =>
        row.Setup(UpperText, LowerText, (() => Notifications.Cancel(Id)) + ActionOnClick, Picture);
}
