/*
 * Keeps the play time, login days and last request day for AppReviewPopupDecider.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Setup;

public sealed class AppReviewPopupDeciderSaveData : SaveData
{
    public float totalSecondsPlayed;
    public List<int> absoluteLocalLoginDays = [];
    public int absoluteLastLocalLoginDayWhenPopupWasShown;
}
