namespace Vorlique.Game.Ui;

/// <summary>A row that tells of something newly unlocked.</summary>
public sealed class UnlockInformationalNotificationTracker : TwoLineNotificationTracker;
