namespace Vorlique.Game.Ui;

/// <summary>The notification list: it builds each row from the template of its type.</summary>
public sealed class NotificationHolder() : GenericHolder(Side.Right)
{
    public bool HasSlimRows { get; set; }

    public bool HasNotification(string id) => Find(id) is not null;

    /// <summary>Adds the notice's row, or brings the one that is there up to date.</summary>
    public void AddNotification(InGameNotification notice)
    {
        if ((Find(notice.Id) ?? AddRow(notice)) is NotificationTracker row)
        {
            notice.SetUp(row);
        }
    }

    private NotificationTracker? AddRow(InGameNotification notice)
    {
        if (InGameNotificationSettings.BuildRow(notice.Type)?.Get<NotificationTracker>() is not { } row)
        {
            Log.Error("Notification setting was null!");
            return null;
        }

        if (HasSlimRows)
        {
            row.MakeSlim();
        }

        AddChild(notice.Id, row);
        return row;
    }
}
