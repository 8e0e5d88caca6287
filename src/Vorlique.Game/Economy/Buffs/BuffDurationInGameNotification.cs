using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The notice that counts a running buff down.</summary>
public sealed record BuffDurationInGameNotification(BuffType BuffType, DateTime FireTime)
    : InGameNotification(InGameNotificationType.BuffDuration, FireTime, [])
{
    public override bool IsOngoing => true;

    public static void ScheduleBuffDurationNotification(BuffType buffType, DateTime fireTime, string id) =>
        Notifications.Store(id, new BuffDurationInGameNotification(buffType, fireTime), onShow: null);

    public override void AddTo(NotificationHolder list, string id) =>
        (list.AddRow(id, Type) as BuffDurationNotificationTracker)?.Setup(BuffType);
}
