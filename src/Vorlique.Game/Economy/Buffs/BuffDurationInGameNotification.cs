/*
 * Ties a running buff to its notice: SetUp hands the buff to the row, and leaves a row of another
 * type untouched.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The notice that counts a running buff down.</summary>
public sealed record BuffDurationInGameNotification(BuffType BuffType)
    : InGameNotification(BuffType.ToString(), InGameNotificationType.BuffDuration)
{
    public override bool IsOngoing => true;

    public override void SetUp(NotificationTracker row) => (row as BuffDurationNotificationTracker)?.Setup(BuffType);
}
