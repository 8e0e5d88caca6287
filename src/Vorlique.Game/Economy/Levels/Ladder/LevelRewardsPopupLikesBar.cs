using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>The bar that climbs the ladder from the level last celebrated to the player's score, reaching each level on its way.</summary>
public sealed class LevelRewardsPopupLikesBar : Component
{
    public const float LevelIncrement = 336;
    public const float Padding = 24;

    /// <summary>In seconds, from the call of <see cref="Setup"/>.</summary>
    public const float ClimbStart = 0.3f;
    public const float ClimbTime = 1.2f;

    // A level lights up a little before the count reaches it, so that the bar does not seem to wait.
    private const float Anticipation = 1.35f;

    private readonly SavedRecord<LevelRewardsPopupLikesBarSaveData> record = new("LevelRewardsPopupLikesBar");
    private Node fill = null!;
    private Node scoreBubble = null!;
    private Label scoreText = null!;
    private int scoreShown;

    public int PreviouslyReachedLevelID => Math.Max(1, record.Data.previouslyReachedLevelID);

    /// <summary>Where the bar's tip is now, in levels.</summary>
    public float LevelShown => 1 + fill.Height / LevelIncrement;

    /// <summary>How far above the foot of the ladder a level's number stands.</summary>
    public static float HeightAt(float level) => Padding + LevelIncrement * (level - 0.5f);

    public static Node Build(out LevelRewardsPopupLikesBar bar)
    {
        bar = new LevelRewardsPopupLikesBar();
        var fill = new Node("Fill").Filled(Theme.Gold, Box.Round).Graded(Theme.Rose).At(Anchor.Bottom).Sized(32).As(out bar.fill);
        var track = new Node("Track").Filled(Theme.Line, Box.Round).At(Anchor.Bottom)
            .Sized(32, LengthAt(PlayerLevelSystem.GetMaxLevelID()));
        return Kit.Layers(track, fill).Named("LikesBar").Fill(new Insets(Bottom: HeightAt(1))).With(bar);
    }

    /// <summary>The score that rides on the bar's tip; a node of its own, to be drawn over the rows.</summary>
    public Node BuildScore() =>
        Kit.Amount(Icons.GoldStar, color: Theme.White)
            .Named("Score")
            .Padded(new Insets(12, 6, 20, 6))
            .Filled(Theme.Ink, Box.Round)
            .FitContent()
            .CenteredOn(Anchor.Bottom)
            .As(out scoreBubble)
            .Bind(out scoreText);

    public void Setup()
    {
        var (startScore, endScore) = (scoreShown, PlayerLevelSystem.Score);
        var level = PlayerLevelSystem.CurrentPlayerLevel.LevelID + PlayerLevelSystem.GetProgressToNextLevel();
        var (startLength, endLength) = (fill.Height, LengthAt(Math.Min(level, PlayerLevelSystem.GetMaxLevelID())));
        Tween.CancelAll(Node);
        Tween.Value(Node, 0, 1, ClimbTime, progress =>
        {
            Show(startScore + Maths.RoundToInt((endScore - startScore) * progress), float.Lerp(startLength, endLength, progress));
            CelebrateLevelsPassed();
        }).After(ClimbStart).Eased(Ease.InOutSine);
    }

    protected override void OnWake() =>
        Show(ScoreAt(PreviouslyReachedLevelID), LengthAt(PreviouslyReachedLevelID));

    /// <summary>The stars with which she reaches a level of hers: fewer than the table asks, if it asked fewer then.</summary>
    private static int ScoreAt(int level) => Math.Min(PlayerLevelSystem.Score, PlayerLevelSystem.GetScoreNeededForLevel(level));

    private static float LengthAt(float level) => HeightAt(level) - HeightAt(1);

    private void Show(int score, float length)
    {
        scoreShown = score;
        scoreText.Text = Invariant($"{score}");
        fill.Height = length;

        // The bubble keeps clear of the numbers below and above it.
        var rung = Math.Min(MathF.Floor(length / LevelIncrement), PlayerLevelSystem.GetMaxLevelID() - 1);
        scoreBubble.Y = HeightAt(1 + rung) + Math.Clamp(length - rung * LevelIncrement, 92, LevelIncrement - 136);
    }

    private void CelebrateLevelsPassed()
    {
        while (PreviouslyReachedLevelID < PlayerLevelSystem.CurrentPlayerLevel.LevelID
            && scoreShown * Anticipation >= ScoreAt(PreviouslyReachedLevelID + 1))
        {
            SoundManager.Instance.Play(Sound.LevelUpBar);
            record.Change(data => data.previouslyReachedLevelID = PreviouslyReachedLevelID + 1);
            EventManager.LevelPopupIDReached(PreviouslyReachedLevelID);
        }
    }
}
