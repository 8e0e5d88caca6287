using Vorlique.Game.Economy;

namespace Vorlique.Game.Ui;

/// <summary>The notification list: it builds each row from the template of its type.</summary>
public sealed class NotificationHolder() : GenericHolder(Side.Right)
{
    public bool HasNotification(string id) => HasChild(id);

    /// <summary>A tap removes the row and then runs <paramref name="onNotificationClick"/>.</summary>
    public void AddNotification(string upperText, string lowerText, string id, Action? onNotificationClick, InGameNotificationType type) =>
        AddRow(id, type)?.Setup(upperText, lowerText, () =>
        {
            RemoveChild(id);
            onNotificationClick?.Invoke();
        });

    public void AddNotification(string id, BuffType buffType) => AddRow(id, InGameNotificationType.BuffDuration)?.Setup(buffType);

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

        AddChild(id, row);
        return row;
    }
}
