namespace Vorlique.Game.Economy;

/// <summary>The rules of the daily streak, applied to its save record.</summary>
public readonly struct DailyStreak(DailyRewardSettingsSaveData data, int boxCount)
{
    private const int DaysAheadKept = 30;

    public int BoxIndex => Math.Max(0, data.consecutivePlayedDays);

    /// <summary>A single day was skipped and has not been made up for.</summary>
    public bool NeedsRepair => data.previousRewardsMissedCount < data.rewardsMissed.Count;

    /// <summary>How the week shows the box at <paramref name="index"/>. A repair makes up for a missed day.</summary>
    public DayCardState StateOf(int index) => (index - BoxIndex) switch
    {
        < 0 when data.rewardsMissed.Skip(data.previousRewardsMissedCount).Contains(index - 1) => DayCardState.Missed,
        < 0 when data.boxesLeft.Contains(index) => DayCardState.None,
        < 0 => DayCardState.Taken,
        _ when (index + 1) % DayCardSimplified.DaysInWeek == 0 => DayCardState.LockedMedal,
        0 => DayCardState.Current,
        1 when NeedsRepair => DayCardState.Current,
        _ => DayCardState.Locked,
    };

    /// <summary>When to remind a player who is leaving at <paramref name="now"/>; null for not at all.</summary>
    public DateTime? ReminderTime(DateTime now, int today)
    {
        var daysSinceClaim = today - data.absoluteLastRewardClaimedDay;
        return (daysSinceClaim, now.Hour) switch
        {
            _ when data.daysClaimedAhead.Contains(daysSinceClaim == 0 ? today + 1 : today) => null,
            (0, _) => now.Date.AddDays(1).AddHours(19),
            ( > 0, <= 19) => now.Date.AddHours(19),
            ( > 0, <= 22) => now.AddMinutes(15),
            _ => null,
        };
    }

    /// <summary>Brings the streak up to a day, and tells whether that day's box is still to be had.</summary>
    public bool Visit(int today)
    {
        FollowClock(today);
        var gap = today - data.absoluteLastLoginDay;
        if (gap > 0
            && data.absoluteLastRewardClaimedDay < data.absoluteLastLoginDay
            && !data.daysClaimedAhead.Contains(data.absoluteLastLoginDay))
        {
            data.boxesLeft.Add(data.consecutivePlayedDays);
        }

        data.absoluteLastLoginDay = today;
        if (data.absoluteLastRewardClaimedDay > today)
        {
            // The clock was set back. Today gives nothing, but she need not wait for the day that it had reached.
            data.daysClaimedAhead = [.. data.daysClaimedAhead.Union([data.absoluteLastRewardClaimedDay]).TakeLast(DaysAheadKept)];
            data.absoluteLastRewardClaimedDay = today;
        }

        if (data.daysClaimedAhead.Contains(today))
        {
            data.absoluteLastRewardClaimedDay = today;
            return false;
        }

        switch (gap)
        {
            case < 0:
                return false;
            case 0 or 1:
                data.consecutivePlayedDays += gap;
                ResetFrom(boxCount);
                break;
            case 2:
                data.rewardsMissed.Add(data.consecutivePlayedDays);
                data.consecutivePlayedDays += gap;
                ResetFrom(boxCount - 1);
                break;
            default:
                Reset();
                break;
        }

        return today > data.absoluteLastRewardClaimedDay;
    }

    public void Repair() => data.previousRewardsMissedCount = data.rewardsMissed.Count;

    /// <summary>Takes the box of the day last visited, even if she opens it after midnight.</summary>
    public void Claim()
    {
        data.absoluteLastRewardClaimedDay = data.absoluteLastLoginDay;
        Repair();
        ResetFrom(boxCount - 1);
    }

    /// <summary>Forfeits that day's box; the next day brings the first one.</summary>
    public void GiveUp()
    {
        Reset();
        (data.absoluteLastRewardClaimedDay, data.consecutivePlayedDays) = (data.absoluteLastLoginDay, -1);
    }

    public void Reset() =>
        (data.consecutivePlayedDays, data.rewardsMissed, data.previousRewardsMissedCount, data.boxesLeft) = (0, [], 0, []);

    /// <summary>Once a clock that was days ahead or behind is right again, the streak goes on from the visit before.</summary>
    private void FollowClock(int today)
    {
        var (last, former) = (data.absoluteLastLoginDay, data.dayBeforeLeap);

        // The last visit's day does not lie between the one before and today, so it never was.
        if (former > 0 && former <= today && (last < former || last > today))
        {
            (data.absoluteLastLoginDay, data.dayBeforeLeap) = (former, last);
            (data.consecutivePlayedDays, data.playedDaysBeforeLeap) = (data.playedDaysBeforeLeap, data.consecutivePlayedDays);
            Repair();
        }
        else if (today != last)
        {
            (data.dayBeforeLeap, data.playedDaysBeforeLeap) = today == last + 1 ? (0, 0) : (last, data.consecutivePlayedDays);
        }
    }

    private void ResetFrom(int boxIndex)
    {
        if (BoxIndex >= boxIndex)
        {
            Reset();
        }
    }
}
