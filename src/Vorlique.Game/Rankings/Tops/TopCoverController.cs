/*
 * Builds one magazine cover and puts the board's leader on it. Build lays out the masthead, the
 * picture with the model and the footer, and hands ShowLeader to a ShownBoard for the same
 * duration. ShowLeader reads the loaded rows, then either shows the question mark and its caption
 * or dresses the model as the leader. The fields are filled in by Build alone, so a cover has to
 * be made there.
 */
using System.Globalization;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>The cover of one board. While the board has too few rows, nobody is on it.</summary>
public sealed class TopCoverController(LeaderboardDuration duration) : Component
{
    private const float Frame = 8;

    /// <summary>
    /// Masthead and Footer are heights that the layout is reckoned from. With 224 and 48, the
    /// model's stage starts 200 below the picture's top and reaches 48 past its bottom.
    /// </summary>
    private static readonly Format Large = new(Theme.Display, Theme.Heading, Masthead: 224, Footer: 168, Overhang: 48);

    /// <summary>A small cover shows her down to the hips, or her face would be lost on it.</summary>
    private static readonly Format Small = new(Theme.Title, Theme.Strong, Masthead: 116, Footer: 120, Overhang: 460);

    private SimpleMavetteController simpleModelCtrl = null!;
    private SimpleMavetteTopsUIController labels = null!;
    private Label issue = null!;
    private Node vacancy = null!;
    private Node vacancyText = null!;

    public static Node Build(LeaderboardDuration duration)
    {
        var cover = new TopCoverController(duration);
        // The duration settles both size and colour. Daily has no case of its own and falls to the
        // last one.
        var (format, ink) = duration switch
        {
            LeaderboardDuration.Monthly => (Large, Theme.DeepGold),
            LeaderboardDuration.Weekly => (Small, Theme.DeepLilac),
            _ => (Small, Theme.DeepRose),
        };
        var masthead = Kit.Column(
            -8,
            Kit.Text(duration.ToString().ToUpperInvariant(), format.Title, Theme.Ink).OneLine(),
            Kit.Text("", Theme.SmallStrong, ink).OneLine().Bind(out cover.issue));
        var model = SimpleMavetteController.Build(out cover.simpleModelCtrl).Fill();
        cover.simpleModelCtrl.Stage.Margin = new Insets(Top: format.Masthead - 24, Bottom: -format.Overhang);
        // The picture's name comes from the enum's, as in "cover-monthly", so renaming a duration
        // also changes which art is asked for and what the masthead says.
        var picture = Kit.Layers(
            Kit.Art(Showcase.Art($"cover-{duration}".ToLowerInvariant()), Fit.Cover, 16).Fill(),
            masthead.AlongTop(offset: 8, sideMargin: 8),
            Kit.Emblem(Icons.Question, 176, ink, Theme.White).CenteredOn(Anchor.Center, 0, -format.Masthead / 2).As(out cover.vacancy),
            model);
        var footer = Kit.Row(
            8,
            SimpleMavetteTopsUIController.Build(out cover.labels, format.Name).Flexible(),
            Kit.Caption("Too early to tell").AlignedLeft().Flexible().As(out cover.vacancyText),
            Kit.Emblem(Icons.Next, format.Footer / 2, Theme.White, Theme.Rose));
        // Has to be in place before ShowLeader sets up the model. ShowLeader writes the likes
        // itself but leaves the leader's name to the model's side.
        cover.simpleModelCtrl.UIController = cover.labels;
        return Kit.Layers(
                picture.Fill(new Insets(Frame, Frame, Frame, format.Footer)),
                footer.Padded(Insets.Symmetric(format.Footer / 6, 0)).AlongBottom(format.Footer))
            .Named($"{duration} cover")
            .Filled(Theme.White, 16 + Frame)
            .With(cover)
            .With(new ShownBoard(duration, cover.ShowLeader));
    }

    /// <summary>
    /// The invariant culture keeps the month names English, like the rest of the cover. Weeks
    /// follow ISO 8601, so the last days of December can already be week 1, and the first of
    /// January still week 52 or 53.
    /// </summary>
    private static string IssueOf(LeaderboardDuration duration)
    {
        var today = MultiplayerController.GetWorldWideCurrentDateTime();
        return (duration switch
        {
            LeaderboardDuration.Monthly => today.ToString("MMMM yyyy", CultureInfo.InvariantCulture),
            LeaderboardDuration.Weekly => FormattableString.Invariant($"Week {ISOWeek.GetWeekOfYear(today)}"),
            _ => today.ToString("MMMM d", CultureInfo.InvariantCulture),
        }).ToUpperInvariant();
    }

    private void ShowLeader()
    {
        var rows = MultiplayerLeaderboards.GetLoadedRows(duration);
        issue.Text = IssueOf(duration);
        // The emblem and its caption go on and off together, and the test below reads the value
        // just set. A board with exactly RowsOfAContest rows counts as full enough.
        vacancy.Active = vacancyText.Active = rows.Count < MultiplayerLeaderboards.RowsOfAContest;
        if (vacancy.Active)
        {
            simpleModelCtrl.DisableController();
            return;
        }

        // MaxBy finds nobody in an empty list, which the return above keeps away as long as
        // RowsOfAContest is at least 1. Among equals the earliest row wins.
        var leader = rows.MaxBy(row => row.AC)!;
        simpleModelCtrl.ResetController();
        simpleModelCtrl.Setup(leader, withBackground: false);
        labels.SetLikes(leader.AC);
    }

    /// <param name="Overhang">How far she reaches below the picture.</param>
    private sealed record Format(TextStyle Title, TextStyle Name, float Masthead, float Footer, float Overhang);
}
