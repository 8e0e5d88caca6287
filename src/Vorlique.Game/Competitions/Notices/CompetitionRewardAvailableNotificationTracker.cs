using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The row of a notice that a competition has an item to win.</summary>
public sealed class CompetitionRewardAvailableNotificationTracker : ActionableNotificationTracker;
