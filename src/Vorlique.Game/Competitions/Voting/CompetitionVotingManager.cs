/*
 * Runs one visit to voting. The first frame creates the batch and shows its current duel; a vote
 * comes back as an event, is recorded, and after a pause leads to the next duel or to the closing
 * popup. Two fields hold the state: openEntry is set only while a duel awaits its vote, and batch
 * is null once its votes are submitted. The batch closes after its last vote, when it turns out
 * empty, or when the scene is disabled, whichever comes first.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

/// <summary>The voting scene: it shows a batch of other players' duels, one after the other, and takes the player's votes.</summary>
public sealed partial class CompetitionVotingManager : Component
{
    private const float SecondsBetweenDuels = 1.5f;

    private readonly SimpleMavetteVoteUIController[] panels = new SimpleMavetteVoteUIController[2];
    private CompetitionInfo competitionInfo = null!;
    private VoteSceneGoalRewards voteSceneGoalRewards = null!;
    private Label hintCompetitionNameText = null!;
    private Label countText = null!;

    /// <summary>Null before the first frame and once it is closed.</summary>
    private VotingBatch? batch;

    /// <summary>The duel on screen, until it has its vote.</summary>
    private CompetitionEntry? openEntry;

    private bool hadShorterFlight;

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnCompetitionPlayerVoteDirection, OneSidedVoting.CountVote);
        this.Listen(EventManager.OnVoted, OnVoted);

        // Closing the game in mid-batch must not get round the cooldown.
        FileDatabase.OnBeforeSave += SetNextVoteTimer;
    }

    protected override void OnFirstFrame()
    {
        OneSidedVoting.BeginBatch();
        // Leaving by the level button thus asks the same question as the back button.
        PlayerLevelIndicatorButton.Instance?.Leave = LeaveFor;
        // Read before this batch has any vote, because the closing text speaks of how things stood
        // at the start.
        hadShorterFlight = MapBottomBar.FullyFinishedVoting;
        batch = new VotingBatch();
        if (batch.Count == 0)
        {
            CloseBatch();
            ThankPlayer();
        }

        // After an empty batch this does nothing, since CloseBatch has set batch to null.
        SetupCurrentEntry();
    }

    protected override void OnDisable()
    {
        // The handler is static and would outlive the scene, moving the cooldown on with each
        // later save.
        FileDatabase.OnBeforeSave -= SetNextVoteTimer;
        CloseBatch();
    }

    private static void Return() => Transition.LoadScene(SceneNames.WayBack);

    private void SetupCurrentEntry()
    {
        // Fails both for a closed batch and for one with no duel left.
        if (batch?.Current is not var (competition, entry))
        {
            return;
        }

        if (batch.StartsCompetition)
        {
            competitionInfo.SetCompetitionData(competition);
            hintCompetitionNameText.Text = competition.Name;
        }

        // The entrant is always stored last, which must not give her a fixed side.
        var competitors = entry.usrs.ToList();
        if (Dice.Range(0, 2) > 0)
        {
            ListExtensions.Shuffle(competitors);
        }

        foreach (var (panel, competitor) in panels.Zip(competitors))
        {
            panel.Show(competitor, GetVotingPower());
        }

        SoundManager.Instance.Play(Sound.VotingMavettePanelSlideIn);
        openEntry = entry;
        // With 3 votes from an earlier visit and a fresh batch of 7, this reads 4/10.
        countText.Text = Invariant($"{VotesInRound + 1}/{VotesInRound + batch.Count - batch.Voted}");
        ShowStars(entry);
    }

    private void OnVoted(CompetitionUserData chosen, int likesGiven)
    {
        if (batch is null || openEntry is not { } entry)
        {
            return;
        }

        // Cleared before the vote is handled, so a second vote during the pause is ignored until
        // the next duel is set up.
        openEntry = null;
        batch.Vote(chosen, likesGiven);
        ShowStars(entry);
        // Each vote counts as a correct guess, whichever look was chosen.
        EventManager.CompetitionGuessedVoteCorrectly(true);
        voteSceneGoalRewards.OnGuessedVote(true);
        if (batch.Current is null)
        {
            // Closed before the pause, so leaving during it costs no votes.
            CloseBatch();
            Tween.Delay(Node, SecondsBetweenDuels, ThankPlayer);
        }
        else
        {
            Tween.Delay(Node, SecondsBetweenDuels, FadeToNextEntry);
        }
    }

    /// <summary>
    /// The next duel is set up only when the fade-in completes.
    /// </summary>
    private void FadeToNextEntry() => EventManager.PerformFadeIn(new TransitionControllerEventArgs { onComplete = SetupCurrentEntry });

    private void ShowStars(CompetitionEntry entry)
    {
        var total = entry.usrs.Sum(user => user.Likes);
        foreach (var panel in panels)
        {
            // Both panels must have been given a competitor by now, as none is checked for null
            // here.
            panel.UpdateStarsScore(CompetitionStars.CalculatePlayerStarScoreWithoutRounding(panel.Competitor!.Likes, total));
        }
    }

    private void ThankPlayer()
    {
        OneSidedVoting.UpdateAbusiveVotingPlayerPref();
        SoundManager.Instance.Play(Sound.VotingMavetteCompleted);
        BaseScene.Instance?.OpenPopup<AlertPopup>(PopupNames.AFTER_VOTING_POPUP_NAME, popup =>
        {
            popup.SetText(DescribeEarnings());
            popup.onClose += Return;
        });
    }

    private string DescribeEarnings()
    {
        var flight = hadShorterFlight ? "A shorter flight is already yours." : "A flight gets shorter, now or next time.";
        // The first match wins: no coins gives the first text whatever the cherries, and 20 coins
        // with 1 cherry skips two arms to reach "a cherry".
        return (voteSceneGoalRewards.CoinsPaid, voteSceneGoalRewards.CherriesPaid) switch
        {
            (0, _) => "There are no more looks to judge just now.",
            (var coins, 0) => Invariant($"You earned <b>{coins} coins</b>.\n{flight}"),
            (var coins, 1) => Invariant($"You earned <b>{coins} coins</b> and <b>a cherry</b>.\n{flight}"),
            var (coins, cherries) => Invariant($"You earned <b>{coins} coins</b> and <b>{cherries} cherries</b>.\n{flight}"),
        };
    }

    private void CloseBatch()
    {
        if (batch is { } closing)
        {
            // Emptied before Submit, so a further call, such as the one from OnDisable, finds
            // nothing to submit twice.
            batch = null;
            EventManager.FinishedVoting(closing.Submit());
            SetNextVoteTimer();

            // A full round has earned its reward, whatever becomes of the game from here on.
            FileDatabase.SaveFiles();
        }
    }

    private void OnQuitButtonClicked() => LeaveFor(SceneNames.WayBack);

    private void LeaveFor(string sceneName)
    {
        // With no duel left to vote on there is nothing to abandon, so no question is asked.
        if (batch?.Current is null)
        {
            Transition.LoadScene(sceneName);
        }
        else
        {
            BaseScene.OpenOnce<QuitVotingPopup>(
                PopupNames.QUIT_VOTING_POPUP_NAME, popup => popup.AddYesButtonAction(() => Transition.LoadScene(sceneName)));
        }
    }
}
