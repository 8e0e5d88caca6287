namespace Vorlique.Game.Ui;

/// <summary>The notification list: it builds each row from the template of its type.</summary>
public sealed class NotificationHolder() : GenericHolder(Side.Right)
{
    public bool HasSlimRows { get; set; }

    public bool HasNotification(string id) => HasChild(id);

    /// <summary>A tap removes the row and then runs <paramref name="onNotificationClick"/>.</summary>
    public void AddNotification(string upperText, string lowerText, string id, Action? onNotificationClick, InGameNotificationType type) =>
        AddRow(id, type)?.Setup(upperText, lowerText, Removing(id) + onNotificationClick);

    public void AddNotification(string text, string id, Action? onNotificationClick, InGameNotificationType type) =>
        AddRow(id, type)?.Setup(text, Removing(id) + onNotificationClick);

    /// <summary>Adds a row for the caller to set up; null when the id is shown already or the type has no template.</summary>
    public NotificationTracker? AddRow(string id, InGameNotificationType type)
    {
        if (HasNotification(id))
        {
            return null;
        }

        if (InGameNotificationSettings.BuildRow(type)?.Get<NotificationTracker>() is not { } row)
        {
            Log.Error("Notification setting was null!");
            return null;
        }

        if (HasSlimRows)
        {
            row.MakeSlim();
        }

        AddChild(id, row);
        return row;
    }

    private Action Removing(string id) => () => RemoveChild(id);
}
