/*
 * Builds the map's bottom bar, one card with two faces: the travel offer, and the running trip
 * with the ways to shorten it. Build creates the bar object first, then both faces, hidden, and
 * keeps the parts that change later in its fields. BuildTripFace makes the heading, the progress
 * bar and the row of options for an ad, Bucks and votes. ShowFace then decides which face is seen.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

public sealed partial class MapBottomBar
{
    private const float HiddenY = -480;

    private AppearDisappear appearDisappear = null!;
    private BottomBarTravelButton bottomBarTravelButton = null!;
    private Node travelButtonRoot = null!;
    private Node travelInfoRoot = null!;
    private Image destinationImage = null!;
    private Label travelingToText = null!;
    private Label timerText = null!;
    private Slider progress = null!;
    private Node options = null!;
    private Node adsButtonRoot = null!;
    private Node bucksButton = null!;
    private Node voteButton = null!;
    private Label bucksCostText = null!;
    private Label adTimeReduceText = null!;
    private Label bucksTimeReduceText = null!;
    private Label voteTimeReduceText = null!;

    public static Node Build()
    {
        var bar = new MapBottomBar();
        // Full and partial appearance share this spot, 20 above the bottom menu, so the bar has
        // only two resting places.
        var shown = new Vector2(0, BottomMenu.BottomMenuHeight + 20);
        bar.appearDisappear = new AppearDisappear
        {
            Speed = 0.3f,
            AppearedPosition = shown,
            PartiallyAppearedPosition = shown,
            DisappearedPosition = new Vector2(0, HiddenY),
        };
        // Assigned before the card is composed, which reads the field. The trip face assigns its
        // own root while it is being built.
        bar.travelButtonRoot = BottomBarTravelButton.Build(out bar.bottomBarTravelButton);
        return Kit.Card(bar.travelButtonRoot.Hidden(), bar.BuildTripFace().Hidden())
            .Named("TripBar")
            .Padded(Theme.Gap)
            .Filled(Theme.Paper, 48)
            .Solid()
            .At(Anchor.Bottom)
            .Sized(1032)
            .FitHeight()
            .With(bar.appearDisappear)
            .With(bar);
    }

    /// <summary>
    /// The lower label starts empty and is handed out, so that the bar can fill it after building.
    /// A null onClick is passed for the voting option, which goes to VoteButton.Build instead.
    /// </summary>
    private static Node BuildOption(string name, ButtonKind kind, Action? onClick, Node price, out Label effect) =>
        Kit.Button(kind, onClick, Kit.Column(0, price, Kit.Text("", Theme.Small, kind.Ink).OneLine().Bind(out effect)))
            .Named(name)
            .Padded(Insets.Symmetric(16, 0));

    private static Node BuildPrice(Picture icon, string text) => Kit.Amount(icon, text, color: Theme.White);

    private Node BuildTripFace()
    {
        var heading = Kit.Row(
            Kit.Text("", Theme.Strong).OneLine().AlignedLeft().Flexible().Bind(out travelingToText),
            Kit.Text("", Theme.Subheading, Theme.DeepRose).OneLine().Bind(out timerText));
        var adPrice = BuildPrice(Icons.Video, "Watch Ad");
        var bucksPrice = BuildPrice(Icons.Buck, "").Bind(out bucksCostText);
        // Counted once, while the bar is built, and its label is not kept in a field. With 10
        // duels allowed and 8 votes cast the option reads "2 Votes", and with 9 cast "1 Vote".
        var votesLeft = VotingBatch.MaxDuels - CompetitionVotingManager.VotesInRound;
        var votePrice = BuildPrice(Icons.Heart, $"{votesLeft} Vote{(votesLeft >= 2 ? "s" : "")}");
        // The ad and Bucks handlers are asynchronous, and the click does not wait for them to
        // finish.
        adsButtonRoot = BuildOption("SkipWithAd", ButtonKind.Other, () => OnReduceTimeByAdButtonClicked().Forget(), adPrice, out adTimeReduceText);
        bucksButton = BuildOption("SkipWithBucks", ButtonKind.Main, () => OnReduceTimeByBucksButtonClicked().Forget(), bucksPrice, out bucksTimeReduceText);
        voteButton = BuildOption("SkipWithVoting", ButtonKind.Other, null, votePrice, out voteTimeReduceText);
        bucksButton.Add(new TutorialOverlayHelper(TutorialStatus.TravelingToThirdCity));
        voteButton.Add(new TutorialOverlayHelper(TutorialStatus.TravelingToFourthCity));
        // InTransit is passed as a function, so it is read when VoteButton asks and not fixed at
        // its value during building.
        options = Kit.EvenRow(adsButtonRoot, bucksButton, VoteButton.Build(voteButton, () => TravelController.InTransit));
        var status = Kit.Column(12, heading, Kit.Bar(height: 24).Bind(out progress)).Flexible();
        return travelInfoRoot = Kit.Column(Kit.Row(Kit.Icon(null, 112).Bind(out destinationImage), status), options.Spaced(16));
    }

    /// <summary>
    /// Compares by reference, so at most one face is active. Null hides both, since neither root is
    /// null once Build has run.
    /// </summary>
    private void ShowFace(Node? face)
    {
        travelButtonRoot.Active = face == travelButtonRoot;
        travelInfoRoot.Active = face == travelInfoRoot;
    }
}
