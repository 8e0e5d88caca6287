/*
 * Shows a club's running challenge, the time left and the season's prizes. FillInformation redraws
 * everything for the club it is given, while OnFrame renews only the countdown. The week's part
 * reads the club's challenge and the shared settings; the season's part reads the club's progress
 * and ends by updating the chests. The nodes come from Build, which has to run first.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static Vorlique.Game.Clubs.GuildCompetitionAndChallegeInfo;

namespace Vorlique.Game.Clubs;

/// <summary>The panel of a club's window that shows the running challenge, and the season with its prizes.</summary>
public sealed partial class GuildChallengeView : Component
{
    private readonly CountdownText countdown = new();

    /// <summary>The running season's three chests, then the three that the last season may have left.</summary>
    private readonly PrizeChest[] chests = new PrizeChest[2 * SeasonPrize.Tiers];
    private readonly Node[] stars = new Node[3];
    private Label challengeDifficulty = null!;
    private Label starsGoal = null!;
    private Label challengeCities = null!;
    private Label timer = null!;
    private Label seasonName = null!;
    private Label seasonPrize = null!;
    private Image seasonHat = null!;
    private Goal starsProgress = null!;
    private Goal cityProgress = null!;
    private Slider seasonImage = null!;
    private Node currentChallengeMax = null!;
    private Node challengeCover = null!;
    private Node leftOverPrizes = null!;
    private LoopingPulseEffect challengeCoverModerator = null!;
    private Guild guild = new("");

    public void FillInformation(Guild shown)
    {
        // Comes first, because the methods below and later clicks on chests read the field.
        guild = shown;
        ShowDifficulty(guild.challengeDifficulty);
        // Passing null hides the goals, even though stars may already be coming in for a challenge
        // without a difficulty.
        ShowGoals(guild.challengeDifficulty == Guild.ChallengeDifficulty.notSelected ? null : guild.RunningChallenge);
        SetupSeasonChallenge();
        ShowTime();
    }

    protected override void OnFrame() => ShowTime();

    private void ShowTime()
    {
        // In milliseconds: a length of 600000 with 150000 gone leaves 450000. Max keeps a server
        // time before the start from showing more than the full length.
        var left = timeToNextChallenge - Math.Max(0, MultiplayerController.ServerTime - lastChallengeTimer);
        var time = left > 0 ? countdown.For(left) : "Ending";
        // The id counts from 0, so the first week reads 1/5.
        timer.Text = FormattableString.Invariant($"{challengeId + 1}/{Guild.ChallengesPerSeason} - {time}");
    }

    private void ShowDifficulty(Guild.ChallengeDifficulty difficulty)
    {
        var isChosen = difficulty != Guild.ChallengeDifficulty.notSelected;
        challengeDifficulty.Text = isChosen ? $"Current Challenge - <b>{difficulty.Title()}</b>" : "Weekly Challenge";
        stars[0].Active = isChosen;
        // These comparisons rely on the enum running from notSelected through easy and normal to
        // hard.
        stars[1].Active = difficulty >= Guild.ChallengeDifficulty.normal;
        stars[2].Active = difficulty >= Guild.ChallengeDifficulty.hard;
        // Until a choice is made, members see the waiting text and the moderator the button, never
        // both.
        challengeCover.Active = !isChosen && !guild.IsModeratedByPlayer;
        challengeCoverModerator.Node.Active = !isChosen && guild.IsModeratedByPlayer;
        // FillInformation may run again and again, so the pulse is started only if the effect is
        // not yet active.
        if (!challengeCoverModerator.Active)
        {
            challengeCoverModerator.DoLoopingPulseEffect();
        }
    }

    private void ShowGoals(GuildChallenge? challenge)
    {
        starsProgress.Node.Active = starsGoal.Node.Active = challenge is not null;
        cityProgress.Node.Active = challengeCities.Node.Active = challenge?.challengeDifficulty == Guild.ChallengeDifficulty.hard;
        if (challenge is not null)
        {
            // Capped for display, as surplus stars go to the entries worked out below.
            starsProgress.Show(Math.Min(challenge.gotStars, challenge.StarTarget), challenge.StarTarget);

            // What is beyond one goal counts towards the other.
            var stars = Math.Clamp(challenge.StarTarget - challenge.gotStars, 0, Math.Max(0, challenge.Missing));
            // Both parts add up to Missing. With 40 stars short and Missing at 50, she reads 40
            // stars and 10 entries; with 10 short and Missing at 5, surplus entries have covered
            // the rest and only 5 stars remain. Parts of zero or less are left out of the text.
            var entries = challenge.Missing - stars;
            (int Count, string Of)[] missing = [(stars, stars == 1 ? "star" : "stars"), (entries, entries == 1 ? "entry" : "entries")];
            var needs = missing.Where(part => part.Count > 0).Select(part => FormattableString.Invariant($"{part.Count} more {part.Of}"));
            starsGoal.Text = challenge.Missing > 0 ? $"The club needs {string.Join(" and ", needs)} this week"
                : "Goal reached! This week counts in full for the chests.";
            cityProgress.Show(challenge.gotCities, challenge.CityTarget);
            challengeCities.Text = $"Enter Competitions in <b>{GetCityName(currentCityID1)}</b> & <b>{GetCityName(currentCityID2)}</b>";
        }
    }

    private void SetupSeasonChallenge()
    {
        var hat = GuildRewards.Instance.GetHatID(seasonId);
        seasonName.Text = FormattableString.Invariant($"Season {seasonId}");
        seasonPrize.Text = $"{SeasonPrize.DescribeNext(guild)}All five full weeks win the {hat.Name}.";
        seasonHat.Picture = hat.Visual;
        seasonImage.Value = guild.CalculateCurrentSeasonProgress();
        // The furthest the bar can get this week: two full weeks before this one give 0.4 + 0.2 =
        // 0.6. The running challenge is left out, or its progress would push the mark along.
        var weeksEnd = guild.CalculateCurrentSeasonProgressIgnoreCurrent() + 1f / Guild.ChallengesPerSeason;
        currentChallengeMax.CenteredOn(new Vector2(Maths.Clamp01(weeksEnd), 0.5f));
        CheckPrizeButtonActivation();
    }
}
