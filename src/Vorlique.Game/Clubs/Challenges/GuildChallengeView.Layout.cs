/*
 * Builds the node tree of the challenge panel and fills the view's fields on the way. Build
 * creates the view first, then the week, season and left-over sections each store the nodes that
 * FillInformation later writes to. Texts, values and visibility are therefore mostly blank here,
 * and the view must not be filled before Build has returned.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildChallengeView
{
    private const float ChestSize = 152;
    private const float TrackHeight = 28;

    public static Node Build(Action chooseDifficulty, out GuildChallengeView view)
    {
        view = new GuildChallengeView();
        return Kit.Card(view.BuildWeek(chooseDifficulty), Kit.Divider(), view.BuildSeason(), view.BuildLeftOvers())
            .Named("Challenge")
            .With(view);
    }

    private Node BuildWeek(Action chooseDifficulty) => Kit.Column(16,
        Kit.Row(4,
            Kit.Text("", Theme.Label).OneLine().AlignedLeft().Bind(out challengeDifficulty),
            Kit.Icon(Icons.StarFilled, 36, Theme.Rose).As(out stars[0]),
            Kit.Icon(Icons.StarFilled, 36, Theme.Rose).As(out stars[1]),
            Kit.Icon(Icons.StarFilled, 36, Theme.Rose).As(out stars[2]),
            Kit.Spacer(),
            Kit.Caption("Week").OneLine(),
            Kit.Badge("", Theme.PaleLilac, Theme.DeepLilac).Bind(out timer)),
        Kit.Text("Waiting for the moderator to choose.\nStars won meanwhile will count.", Theme.Small, Theme.SoftInk)
            .AlignedLeft()
            .As(out challengeCover),
        Kit.Row(Kit.Button(ButtonKind.Prize, "Choose a challenge", chooseDifficulty, Icons.Star))
            .With(new LoopingPulseEffect { MaxScaleOffset = new(0.02f), MinScaleOffset = new(0.02f) }, out challengeCoverModerator),
        Goal.Build(Kit.Icon(Icons.GoldStar), Theme.Gold, out starsProgress),
        Kit.Caption().OneLine().AlignedLeft().Bind(out starsGoal),
        Kit.Caption().OneLine().AlignedLeft().Bind(out challengeCities),
        Goal.Build(Kit.Icon(Icons.Pin, color: Theme.DeepLilac), Theme.Lilac, out cityProgress));

    private Node BuildSeason()
    {
        // Its place along the track is set by SetupSeasonChallenge, as it depends on the club's
        // progress.
        var mark = new Node("End of the week").Sized(8, TrackHeight + 20).Filled(Theme.DeepLilac, Box.Round).As(out currentChallengeMax);
        var track = Kit.Bar(Theme.Rose, TrackHeight).Bind(out seasonImage).AlongBottom(TrackHeight, 8).Holding(mark);
        // A chest is centred at its threshold's share of the track's width, so 0.4 stands two
        // fifths along. The query is lazy: it must be enumerated just once, as the spread below
        // does, or chests would be built twice and the array would keep only the later ones.
        var tiers = Enumerable.Range(0, SeasonPrize.Tiers)
            .Select(tier => BuildChest(tier, ChestSize).CenteredOn(new Vector2(SeasonPrize.ThresholdOf(tier), 1), 0, -ChestSize / 2));
        // The space on the right, 152 / 2 - 8 = 68, makes room for the half of a chest that
        // overhangs the track's end when its threshold is 1.
        return Kit.Column(0,
            Kit.Row(
                Kit.Layers(Kit.Art(null).Fill(8).Bind(out seasonHat)).Square(128).Filled(Theme.Blush, 24),
                Kit.Column(0,
                    Kit.Text("", Theme.Strong).AlignedLeft().Bind(out seasonName),
                    Kit.Caption().AlignedLeft().Bind(out seasonPrize)).Flexible()),
            Kit.Row(0, Kit.Layers([track, .. tiers]).Sized(height: ChestSize + TrackHeight + 16).Flexible(), Kit.Space(ChestSize / 2 - 8)));
    }

    /// <summary>
    /// Continues the numbering after the running season, so these are indexes 3 to 5 of the chests
    /// array.
    /// </summary>
    private Node BuildLeftOvers() => Kit.Row(16, [
            Kit.Text("Still yours from last season", Theme.Label, Theme.DeepGold).AlignedLeft().Flexible(),
            .. Enumerable.Range(SeasonPrize.Tiers, SeasonPrize.Tiers).Select(index => BuildChest(index, 112))])
        .Padded(Insets.Symmetric(24, 16))
        .Filled(Theme.PaleGold, 24)
        .As(out leftOverPrizes);

    /// <summary>
    /// The array counts from 0 but ClickedReward from 1, so index 3, the first left-over chest,
    /// reports 4.
    /// </summary>
    private Node BuildChest(int index, float size) =>
        PrizeChest.Build(FormattableString.Invariant($"Chest {index + 1}"), size, () => ClickedReward(index + 1), out chests[index]);

    /// <summary>How much the club has collected of what the challenge asks.</summary>
    private sealed class Goal(Slider bar, Label text) : Component
    {
        /// <summary>
        /// Bar and label are bound while the row is being built, which is why the Goal can take
        /// them in the With that follows.
        /// </summary>
        public static Node Build(Node icon, Color color, out Goal goal) => Kit.Row(16,
                icon,
                Kit.Bar(color, 36).Flexible().Bind(out Slider bar),
                Kit.Text("", Theme.Strong).OneLine().AlignedTo(Anchor.Right).Sized(220).Bind(out Label text))
            .With(new Goal(bar, text), out goal);

        public void Show(int got, int target)
        {
            // Without the cast, integer division would hold the bar at 0 until the goal is met; 30
            // of 120 gives 0.25.
            bar.Value = (float)got / target;
            text.Text = FormattableString.Invariant($"{got} / {target}");
        }
    }
}
