namespace Vorlique.Game.Ui;

/// <summary>Where features say how the rows of their notifications are built.</summary>
public static class InGameNotificationSettings
{
    private static readonly Dictionary<InGameNotificationType, Func<Node>> RowTemplates = [];

    /// <summary>The tree carries a <see cref="NotificationTracker"/> at its root. A later template replaces an earlier one.</summary>
    public static void Add(InGameNotificationType type, Func<Node> build) => RowTemplates[type] = build;

    internal static Node? BuildRow(InGameNotificationType type) => RowTemplates.GetValueOrDefault(type)?.Invoke();
}
