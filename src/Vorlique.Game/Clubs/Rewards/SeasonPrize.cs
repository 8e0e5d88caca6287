using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Clubs.GuildCompetitionAndChallegeInfo;

namespace Vorlique.Game.Clubs;

/// <summary>One tier of one season of a club, as it stands for the player.</summary>
public sealed record SeasonPrize(Guild Club, int Season, int Tier)
{
    public const int Tiers = 3;
    public const string HandOverTitle = "Your club chests";

    private static readonly float[] Thresholds = [PROGRESS_FIRST_REWARD, PROGRESS_SECOND_REWARD, PROGRESS_THIRD_REWARD];

    public bool HoldsHat => Tier == Tiers - 1;

    /// <summary>The club has got this far, and had not yet when she joined.</summary>
    public bool IsReached => Progress >= ThresholdOf(Tier) && Joining.PassedBefore(Club.name, Season) <= Tier;

    public bool IsCollected => IsHers && GuildsLoader.LoadPlayerRewardsData().rewardsCollected.Contains(ClaimKey);

    public bool IsCollectable => IsHers && IsReached && !IsCollected;

    public List<Guild.ChallengeDifficulty> Difficulties =>
        Season == seasonId ? Club.GetChallengeDifficulties(ThresholdOf(Tier)) : Club.GetPrevChallengeDifficulties(ThresholdOf(Tier));

    /// <summary>What waits for her is a former club's.</summary>
    private static bool IsOwed =>
        GuildsLoader.playerGuildName == "" && GuildsLoader.LoadPlayerRewardsData().rewardsWaiting is [_, ..];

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

    /// <summary>The full weeks that the next chest takes, and the least that it will hold; empty if this season opens no more.</summary>
    public static string DescribeNext(Guild club)
    {
        if (AllOf(club).Take(Tiers).FirstOrDefault(prize => prize.Progress < ThresholdOf(prize.Tier)) is not { } next)
        {
            return "";
        }

        // The running week is one of them until it is full.
        var isFull = club.RunningChallenge?.Missing <= 0;
        var reached = isFull ? next.Progress : club.CalculateCurrentSeasonProgressIgnoreCurrent();
        var weeks = MathF.Ceiling((ThresholdOf(next.Tier) - reached) * Guild.ChallengesPerSeason);
        if (weeks > Guild.ChallengesPerSeason - challengeId - (isFull ? 1 : 0))
        {
            return "";
        }

        var contents = next.Rewards().OfType<CurrencyReward>().Select(reward => reward.Type.Counted(reward.Amount).ToLowerInvariant());
        return FormattableString.Invariant($"{weeks} more full {(weeks == 1 ? "week opens" : "weeks open")} a chest")
            + $" with at least {string.Join(" and ", contents)}. ";
    }

    /// <summary>Notes which tiers a club that she has joined has already passed.</summary>
    public static void RecordJoining(Guild club) =>
        Joining.Record(club.name, seasonId, Thresholds.Count(threshold => club.CalculateCurrentSeasonProgress() > threshold));

    /// <summary>Notes in the save what waits for her in her club, and tells whether anything does.</summary>
    public static bool NoteWaiting(Guild club)
    {
        var claims = GuildsLoader.LoadPlayerRewardsData();
        if (claims.club != club.name && claims.rewardsWaiting is [_, ..])
        {
            // She has yet to read of what her former club owes her, and gets it with the next scene.
            TakeWaiting();
        }

        var waiting = WaitingIn(club);
        if (claims.club != club.name || !waiting.SequenceEqual(claims.rewardsWaiting))
        {
            (claims.club, claims.rewardsWaiting) = (club.name, waiting);
            GuildsLoader.SavePlayerRewardsData(claims);
        }

        return waiting.Count > 0;
    }

    /// <summary>Adds what the club that she is out of had reached by then, which she may not have seen.</summary>
    public static void NoteLast(Guild club)
    {
        var claims = GuildsLoader.LoadPlayerRewardsData();
        (claims.club, claims.rewardsWaiting) = ("", [.. claims.rewardsWaiting.UnionBy(WaitingIn(club), KeyOf)]);
        GuildsLoader.SavePlayerRewardsData(claims);
    }

    /// <summary>She is out of her club, or it has ended: what waited for her there is hers, once she has read so.</summary>
    public static void HandOverWaiting()
    {
        if (IsOwed)
        {
            Alerts.Announce(HandOverTitle, "You are no longer in your club, but what you have earned there is yours.", HandOver).Forget();
        }

        static void HandOver()
        {
            if (IsOwed)
            {
                RewardsPopup.Present("Congratulations!", TakeWaiting());
            }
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
        claims.rewardsWaiting.RemoveAll(waiting => KeyOf(waiting) == ClaimKey);
        GuildsLoader.SavePlayerRewardsData(claims);
        return true;
    }

    private static List<string> WaitingIn(Guild club)
    {
        var collected = GuildsLoader.LoadPlayerRewardsData().rewardsCollected;
        return
        [
            .. AllOf(club).Where(prize => prize.IsReached && !collected.Contains(prize.ClaimKey))
                .Select(prize => $"{prize.ClaimKey}:{Payout.Write(prize.Rewards())}"),
        ];
    }

    private static string KeyOf(string waiting) => waiting.Split(':')[0];

    private static Payout TakeWaiting()
    {
        var claims = GuildsLoader.LoadPlayerRewardsData();
        var waiting = claims.rewardsWaiting;
        claims.rewardsWaiting = [];
        claims.rewardsCollected.AddRange(waiting.Select(KeyOf));
        GuildsLoader.SavePlayerRewardsData(claims);
        return new Payout([.. waiting.SelectMany(prize => Payout.Read(prize.Split(':')[1]))]);
    }
}
