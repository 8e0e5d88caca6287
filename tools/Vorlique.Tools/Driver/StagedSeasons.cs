using Vorlique.Game.Clubs;

namespace Vorlique.Tools;

/// <summary>Short cuts through the weekly challenges of a player's club.</summary>
public static class StagedSeasons
{
    /// <summary>Chooses as the club's moderator.</summary>
    public static Player Choose(this Player moderator, Guild.ChallengeDifficulty difficulty)
    {
        moderator.Do(() => GuildsLoader.playerGuild!.ChallengeDifficultySelected(difficulty));
        moderator.Wait(0.2);
        return moderator;
    }

    /// <summary>Reports results of up to five stars until they add up.</summary>
    public static Player Collect(this Player player, int stars, int? inCity = null)
    {
        player.Do(() =>
        {
            for (var left = stars; left > 0; left -= 5)
            {
                GuildCompetitionAndChallegeInfo.CompetitionCompleted(Math.Min(left, 5), inCity);
            }
        });
        player.Wait(4);
        return player;
    }

    public static Player NextWeek(this Player player)
    {
        var running = player.Get(GuildCompetitionAndChallegeInfo.GetChallengeID);
        player.Skip(TimeSpan.FromDays(7));
        player.Until(() => GuildCompetitionAndChallegeInfo.GetChallengeID() != running);
        player.Wait(0.2);
        return player;
    }

    /// <summary>Completes easy challenges as a club's only member, and stays in the week of the last.</summary>
    public static Player FinishChallenges(this Player moderator, int count)
    {
        for (var week = 0; week < count; week++)
        {
            (week == 0 ? moderator : moderator.NextWeek()).Choose(Guild.ChallengeDifficulty.easy).Collect(30);
        }

        return moderator;
    }
}
