using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Clubs.GuildCompetitionAndChallegeInfo;

namespace Vorlique.Game.Clubs;

/// <summary>One tier of one season of a club, as it stands for the player.</summary>
public sealed record SeasonPrize(Guild Club, int Season, int Tier)
{
    public const int Tiers = 3;

    private static readonly float[] Thresholds = [PROGRESS_FIRST_REWARD, PROGRESS_SECOND_REWARD, PROGRESS_THIRD_REWARD];

    public bool HoldsHat => Tier == Tiers - 1;

    /// <summary>The club has got this far, and had not yet when she joined.</summary>
    public bool IsReached => Progress >= ThresholdOf(Tier) && Joining.PassedBefore(Club.name, Season) <= Tier;

    public bool IsCollected => IsHers && GuildsLoader.LoadPlayerRewardsData().rewardsCollected.Contains(ClaimKey);

    public bool IsCollectable => IsHers && IsReached && !IsCollected;

    public List<Guild.ChallengeDifficulty> Difficulties =>
        Season == seasonId ? Club.GetChallengeDifficulties(ThresholdOf(Tier)) : Club.GetPrevChallengeDifficulties(ThresholdOf(Tier));

    private bool IsHers => GuildsLoader.playerGuild?.name == Club.name;

    private string ClaimKey => FormattableString.Invariant($"{Club.name}{Season}{Tier}");

    private float Progress => (seasonId - Season) switch
    {
        0 => Club.CalculateCurrentSeasonProgress(),
        1 => Club.CalculatePrevSeasonProgress(),
        _ => 0,
    };

    public static float ThresholdOf(int tier) => Thresholds[tier];

    /// <summary>The running season's tiers, then the last season's.</summary>
    public static IEnumerable<SeasonPrize> AllOf(Guild club) =>
        Enumerable.Range(0, 2 * Tiers).Select(index => new SeasonPrize(club, seasonId - index / Tiers, index % Tiers));

    /// <summary>Notes which tiers a club that she has joined has already passed.</summary>
    public static void RecordJoining(Guild club) =>
        Joining.Record(club.name, seasonId, Thresholds.Count(threshold => club.CalculateCurrentSeasonProgress() > threshold));

    /// <summary>She is being put out of a club, or it has ended. What she has earned there by then is hers.</summary>
    public static void HandOver(Guild club)
    {
        var earned = AllOf(club).Where(prize => prize.IsCollectable && prize.TryRecordClaim()).SelectMany(prize => prize.Rewards()).ToList();
        if (earned.Count > 0)
        {
            var payout = new Payout(earned);
            Announcements.Post(
                "Your club chests",
                $"You are no longer in {club.name}, but what you have earned there is yours.",
                () => RewardsPopup.Present("Congratulations!", payout));
        }
    }

    /// <summary>What it pays, with the hat between the two currencies.</summary>
    public List<IRewardable> Rewards()
    {
        var rewards = GuildRewards.Instance.GetRewards(Tier, Difficulties);
        if (HoldsHat)
        {
            rewards.Insert(1, GuildRewards.Instance.GetHatID(Season));
        }

        return rewards;
    }

    /// <summary>Notes in the save that it is paid; false when the save says so already.</summary>
    public bool TryRecordClaim()
    {
        var claims = GuildsLoader.LoadPlayerRewardsData();
        if (claims.rewardsCollected.Contains(ClaimKey))
        {
            return false;
        }

        claims.rewardsCollected.Add(ClaimKey);
        GuildsLoader.SavePlayerRewardsData(claims);
        return true;
    }
}
