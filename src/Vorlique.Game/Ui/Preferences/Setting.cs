namespace Vorlique.Game.Ui;

/// <summary>The player's on/off settings. The names are part of the stored keys.</summary>
public enum Setting
{
    None = 0,
    Music = 1,
    CompetitionNotification = 2,
    VotingNotification = 3,
    TravelNotification = 4,
    Performance = 5,
    DailyStreak = 6,
    PersonalizeAds = 7,
    Sound = 8,
}
