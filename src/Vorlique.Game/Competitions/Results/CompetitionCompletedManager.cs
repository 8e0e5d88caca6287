/*
 * Runs a results scene from the first frame to the success popup. OnFirstFrame checks the entry,
 * lets the subclass judge and present the duel, and keeps everything in one record that the later
 * steps read. Next is handled by the star panel, which was given OpenCompetitionSuccessPopup when
 * it was built. The popup is filled from that record, and the outcome is submitted only by the
 * action that the popup runs as it closes.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>A results scene. The entry stays open, and can be looked at again, until the player leaves the success popup.</summary>
public abstract class CompetitionCompletedManager : Component
{
    private const float StarsDelay = 0.5f;
    private const float SecondsPerStar = 0.7f;
    private const float NewComerIncrement = 0.5f;

    protected StarScorePanel starScorePanel = null!;
    protected ParticleEmitter successAnimation = null!;
    private CompetitionButtonGroupView successButton = null!;
    /// <summary>
    /// Null until a duel has been presented, and it stays null when the entry can't be shown. It
    /// holds its own reference to the entry, apart from the static property.
    /// </summary>
    private Showing? showing;

    /// <summary>The ended entry to show; set before the scene loads.</summary>
    public static CompetitionEntrySaveData? CurrentEntrySaveData { get; set; }

    public static float CalculateNewComerIncrement() => TutorialState.IsTutorialActive() ? NewComerIncrement : 0;

    /// <summary>
    /// The cast comes before the division, which keeps the fraction: level 5 of 20 gives 0.25.
    /// </summary>
    public static float CalculateLevelIncrement() =>
        (float)PlayerLevelSystem.CurrentPlayerLevel.LevelID / PlayerLevelSystem.GetLevelCount();

    public float GetLocalPlayerStarScore() => showing?.Result.StarScore ?? 0;

    public void OnQuitButtonClicked() => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);

    public void OpenCompetitionSuccessPopup()
    {
        // Without a presented duel there is nothing to reward, so no popup opens.
        if (showing is not var (competition, entry, localUser, result))
        {
            return;
        }

        var stars = result.StarScore;
        var isRepeated = competition.HasWonIn(localUser.ids, entry.isFriendDuel);
        var share = competition.DoubleRewards(entry) ? 2 : 1;
        // A reward is halved only if this competition was won before and the high score already
        // reached its stars; one not reached before pays in full. With doubled rewards, a repeated
        // one pays 2 * 0.5 = 1 times its amount.
        var rewards = competition.RewardsOf(withFriend: entry.isFriendDuel)
            .ConvertAll(reward => reward.Times(isRepeated && competition.StarsHighScore >= reward.TargetStars ? share * 0.5 : share));
        var lost = result.Outcome == CompetitionOutcome.Lose;
        // Half a star short is enough: a reward for 3 stars is won from 2.5. A lost duel wins
        // none, whatever its stars.
        var won = rewards.FindAll(reward => !lost && stars >= reward.TargetStars - 0.5f);
        // From here on the popup leads the way, so Next loses its actions and both buttons slide
        // out.
        successButton.ClearButtonClickActions();
        successButton.Disappear();
        BaseScene.Instance?.OpenPopup<CompetitionCompletedSuccessPopup>(
            PopupNames.COMPETITION_COMPLETED_SUCCESS_POPUP_NAME,
            popup =>
            {
                popup.SetStarsScore(stars, competition.StarsHighScore, StarsDelay, SecondsPerStar);
                // A lost duel passes 0 stars here, so no reward lights up, though the line above
                // still fills the stars that it earned.
                popup.SetReward(won, rewards.Except(won), lost ? 0 : stars, StarsDelay, SecondsPerStar);

                // The third star pays bucks and the fourth a garment, which are worth more than the second star's coins.
                var prize = competition.Rewards
                    .Where(reward => reward.Type == RewardType.Coins && reward.TargetStars <= CompetitionStars.CeilToFulls(stars) + 1)
                    .Select(reward => reward.Amount).DefaultIfEmpty().Max();
                var remarks = entry.loadedCompetitionEntry.RemarksOn(localUser);
                // A prize of 0 in a friend duel rules out advice to buy, since a step must cost
                // less than the prize; only her own clothes remain. Garments won just now are
                // passed along so that they count as hers.
                var (remark, advised) = competition.IsFaked ? (null, [])
                    : entry.isFriendDuel ? JuryRemark.Explain(remarks, competition, localUser.ids, prize: 0, "more hearts")
                    : JuryRemark.Explain(remarks, competition, localUser.ids, prize, won: won.ConvertAll(reward => reward.RewardedObject));
                // Lines that don't apply are null and drop out before the join. If none applies
                // the text is empty, and ShowReason hides its block.
                string?[] lines =
                [
                    lost ? "Your rival won more likes, and prizes go to the winner."
                        : entry.isFriendDuel ? "In a duel, the stars show your share of the likes."
                        : null,
                    remark,
                    isRepeated ? CheckRequirementsPopup.RepeatText : null,
                ];
                popup.ShowReason(string.Join('\n', lines.OfType<string>()), advised);
                // Has to come after SetStarsScore, whose title and trophy it overrides.
                if (lost)
                {
                    popup.ShowDefeat();
                }

                // Three stars beat 1150 of 2250 players, about 0.51. At level 1 that is flattered
                // to about 0.67 and shown as 68%; from level 10 the plain share is reached.
                popup.SetBetterThan(
                    BetterThanPercentage.AlterRatioByCompetitionLevel(BetterThanPercentage.FindPercentageRatio(stars), competition.Level));
                popup.ActionOnClick = () =>
                {
                    // Read before the outcome is submitted, so the tutorial check doesn't depend
                    // on what the submission does to the entry.
                    var withFriend = entry.isFriendDuel;
                    competition.SubmitCompetitionOutcome(result.Outcome, entry, localUser, stars, won, result.ShownLikes);
                    if (!withFriend)
                    {
                        TutorialState.IncreaseTutorialStatusAfterCompletedCompetition(competition.Name);
                    }
                };
            },
            closeOnBackgroundClick: false);
    }

    protected override void OnFirstFrame()
    {
        var (competition, entry) = (CompetitionObject.Current, CurrentEntrySaveData);
        // If anything is missing, the entry is reset first and saved after, so that the saved data
        // holds the reset one. The buttons then never appear.
        if (LocalCompetitor.FindOrLeave(entry?.loadedCompetitionEntry) is not { } localUser || competition is null || entry is null)
        {
            entry?.Reset();
            competition?.SaveData();
            return;
        }

        // Present runs before the field is set, so GetLocalPlayerStarScore still returns 0 inside
        // it.
        showing = new Showing(competition, entry, localUser, Present(entry, localUser, competition));
        successButton.AddOnButtonClickAction(starScorePanel.NextButtonPressed);
        successButton.Appear();
    }

    /// <summary>
    /// Each visit needs the entry to be set anew before the scene loads.
    /// </summary>
    protected override void OnDisable() => CurrentEntrySaveData = null;

    /// <summary>Judges the duel, and starts the show.</summary>
    protected abstract DuelResult Present(CompetitionEntrySaveData entry, CompetitionUserData localUser, CompetitionObject competition);

    /// <summary>The scene, with the score and the buttons over its stage.</summary>
    protected Node BuildAround(Node stage, Action? onStarsFilled = null)
    {
        // The buttons come first because the score panel needs the node of Next.
        var buttons = CompetitionButtonGroupView.Build(out successButton, OnQuitButtonClicked);
        var score = StarScorePanel.Build(out starScorePanel, successButton.Button.Node, OpenCompetitionSuccessPopup, onStarsFilled);
        var confetti = Kit.Confetti().Sized(600).CenteredOn(Anchor.Center).Bind(out successAnimation);
        return StandardScene.Build(SceneParts.TopBar, stage, confetti, score, buttons).With(this);
    }

    /// <summary>
    /// Keeps the four values together and non-null, so that one check of the field covers them all.
    /// </summary>
    private sealed record Showing(
        CompetitionObject Competition,
        CompetitionEntrySaveData Entry,
        CompetitionUserData LocalUser,
        DuelResult Result);
}
