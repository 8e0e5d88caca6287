/*
 * Checks one player's game for faults that show only in its state, and throws a PlayException at
 * the first it finds. CountTap raises two counters, one for taps away from the map and one for
 * taps at the same tutorial step; Check sets them back when a glance shows progress and fails when
 * they reach their limits. The other checks stand alone and belong to particular moments, such as
 * a restart, a pause or the return from a scene. All complaints go through Require, which adds
 * what the player sees.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Watches for what logs no error and still spoils the game.</summary>
internal sealed class Watchdog(Player player)
{
    /// <summary>
    /// Reached after 360 waits of a quarter of a second in AwaitControls.
    /// </summary>
    private const int LongestBlockSeconds = 90;
    /// <summary>
    /// From the 151st tap off the map IsLost is true, which leaves the caller some 450 taps to act
    /// before Check gives up at TapsToFindTheMap.
    /// </summary>
    private const int TapsToBeLost = 150;
    private const int TapsToFindTheMap = 600;
    /// <summary>
    /// NeedsGuiding turns true past half of this, at 751 taps, and Check fails at 1500.
    /// </summary>
    private const int TapsPerTutorialStep = 1500;

    private static readonly TimeSpan LargestClockError = TimeSpan.FromSeconds(30);

    /// <summary>
    /// The step that tapsAtTutorialStep belongs to, as of the last Check.
    /// </summary>
    private TutorialStatus tutorial;
    private int tapsOffTheMap;
    private int tapsAtTutorialStep;

    /// <summary>The map is overdue. A restart would lead there, and so hide a dead end.</summary>
    public bool IsLost => tapsOffTheMap > TapsToBeLost;

    /// <summary>The tutorial has stood still for long. Only if its guide cannot lead on either is that the game's fault.</summary>
    public bool NeedsGuiding => tapsAtTutorialStep > TapsPerTutorialStep / 2;

    public void Check(Glance glance)
    {
        // While the first competition is still to come there is no map to return to, so the count
        // stays at zero.
        var mapIsAhead = TutorialState.CheckpointIndexDifference(glance.Tutorial, TutorialStatus.AfterFirstCompetitionEntered) > 0;
        if (glance is { Scene: SceneNames.COMPETITIONMAP_SCENE_NAME, Popups: [], Targets: not [] } || mapIsAhead)
        {
            tapsOffTheMap = 0;
        }

        // A finished tutorial never moves on, so its count is cleared at each check; otherwise
        // ordinary play would reach the limit.
        if (glance.Tutorial != tutorial || tutorial == TutorialStatus.Finish)
        {
            (tutorial, tapsAtTutorialStep) = (glance.Tutorial, 0);
        }

        Require(glance.Faults is [], string.Join('\n', glance.Faults));
        Require(glance.Balances.All(balance => balance >= 0), $"A balance is negative: {string.Join(", ", glance.Balances)}.");
        Require(player.Get(ClockError) < LargestClockError, "The game's clock has parted from the server's.");
        Require(!player.Get(HasOverlongWait), "A wait is longer than its own duration.");
        Require(tapsOffTheMap < TapsToFindTheMap, $"No way out: {TapsToFindTheMap} taps have not led back to the map.");
        Require(tapsAtTutorialStep < TapsPerTutorialStep, $"No way on: {TapsPerTutorialStep} taps have left the tutorial at {tutorial}.");
    }

    public void CountTap()
    {
        tapsOffTheMap++;
        tapsAtTutorialStep++;
    }

    public void AwaitControls()
    {
        // Looks before it waits, so it returns at once when something can be tapped already.
        for (var waited = 0.0; !player.Get(() => Target.All().Any()); waited += 0.25)
        {
            Require(waited < LongestBlockSeconds, $"An overlay stays: nothing could be tapped for {LongestBlockSeconds} s.");
            player.Wait(0.25);
        }
    }

    /// <summary>Closes and opens the game, which must then have all that it had.</summary>
    public void Restart()
    {
        // Both records must be taken before the game closes. Without a settled game there is
        // nothing sound to compare with, so the restart then goes unchecked.
        var before = player.Get(Glance.IsSettled) ? player.Get(Glance.Take) : null;
        var belongings = player.Get(Belongings.Take);
        player.Restart();
        if (before is not null && AwaitSave())
        {
            var after = player.Get(Glance.Take);
            var (had, has) = (string.Join(", ", before.Balances), string.Join(", ", after.Balances));
            // Balances are paired by position and may grow but not shrink: 100, 5 may become 120,
            // 5, but not 120, 4.
            Require(after.Balances.Zip(before.Balances).All(pair => pair.First >= pair.Second), $"A restart turned {had} into {has}.");
            // Only what is missing afterwards counts; anything new is ignored.
            var lost = string.Join(", ", belongings.Except(player.Get(Belongings.Take)));
            Require(lost == "", $"A restart has taken from her: {lost}.");
            Require(before.Tutorial != TutorialStatus.Finish || after.Tutorial == before.Tutorial, "A restart brought the tutorial back.");
        }
    }

    /// <summary>Minimises the game for a moment.</summary>
    public void CheckReminders()
    {
        if (player.IsOpen && !player.IsPaused && !player.Get(() => Stage.Foreground is not null))
        {
            player.SetPaused(true);
            // Compared while the game is paused, but required only after it is resumed, so that a
            // complaint does not leave it minimised.
            var faults = player.Get(Tidings.UntrueReminders);
            player.SetPaused(false);
            Require(faults is [], string.Join('\n', faults));
        }
    }

    public void CheckReturn(string from, string to) => Require(
        to == from || to == SceneNames.LEVEL_REWARDS_SCENE_NAME, $"She has looked at her level, and came back to {to}, not to {from}.");

    /// <summary>An advertisement or the question for a review may lie over the map by then, or a new day have brought other offers.</summary>
    public void CheckOffer(string competition) => Require(
        player.Get(() => Stage.Foreground is not null) || player.CanSee(competition) || player.CanSee("Daily Bonus"),
        $"The notice of an offer has not led her to {competition}.");

    public void CheckOpponent(bool isFriend) =>
        Require(!isFriend || player.CanSee("Duel with"), "She has dressed for a friend, and the game has forgotten it.");

    public void CheckFiles() => Require(Directory.GetFiles(player.DataFolder, "*.damaged") is [], "A save did not load.");

    /// <summary>
    /// Without a fresh server time there is nothing to measure against, and zero lets the check
    /// pass.
    /// </summary>
    private static TimeSpan ClockError() => MultiplayerController.ServerTimeIsFresh
        ? (MultiplayerController.GetWorldWideCurrentDateTime() - Clock.UtcNow).Duration()
        : TimeSpan.Zero;

    /// <summary>
    /// Each line sets an upper bound that a wait cannot pass if the clocks are handled rightly: an
    /// entry that lasts 60 s must not have 61 s left, a buff's time stamp must not lie ahead of
    /// now, the next vote at most one cooldown ahead, and the next item refresh at most two days.
    /// Progress below zero on a journey is the same fault seen from the other side.
    /// </summary>
    private static bool HasOverlongWait()
    {
        var now = MultiplayerController.ServerTime;
        return Glance.IsSettled() && MultiplayerController.ServerTimeIsFresh && (
            (TravelController.InTransit && TravelController.GetPercentageTravelDistanceCompleted() < 0)
            || CompetitionObjectList.All.Any(each => each.GetAllEntries().Exists(entry => each.TimeLeft(entry) > each.Duration(entry)))
            || Enum.GetValues<BuffType>().Any(buff => PlayerBuffsSystem.GetBuffTimeStamp(buff) > now)
            || CompetitionVotingManager.GetNextVoteTimer() > now + MultiplayerSettings.VoteCooldownInMiliseconds
            || ItemDiscountSystem.NextNaturalItemRefreshAt > now + 2 * TimeSpan.MillisecondsPerDay);
    }

    // Start-up may stop at a question, which the monkey then answers.
    private bool AwaitSave() => player.World.RunUntil(() => player.Get(() => FileDatabase.Loaded), seconds: 10);

    private void Require(bool holds, string complaint)
    {
        if (!holds)
        {
            throw new PlayException($"{complaint}\n{player.Look()}");
        }
    }
}
