using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The row of a notice about an exclusive competition.</summary>
public sealed class ExclusiveCompetitionInformationalNotificationTracker : ActionableNotificationTracker;
