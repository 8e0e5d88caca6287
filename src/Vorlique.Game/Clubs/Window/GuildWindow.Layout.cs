/*
 * Builds the node tree of the club page and binds the fields that the rest of GuildWindow writes
 * to. The page is a column of banner, challenge view, members heading and member list, with a row
 * of actions passed separately. Everything is built once, including controls that exclude each
 * other, and OpenWindow later picks which are active. Build must therefore run before any other
 * method of the window touches its controls.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildWindow
{
    public static Node Build(GuildPopUpManager scene)
    {
        // Created before its nodes, because they take its methods as press handlers and fill its
        // fields while they are being built.
        var window = new GuildWindow(scene);
        var content = Kit.Column(
            window.BuildBanner(),
            GuildChallengeView.Build(window.OpenChallengeSelection, out window.guildChallengeView),
            Kit.Column(0, Kit.Subheading("Members").AlignedLeft(), Kit.Caption().AlignedLeft().Bind(out window.membersHint)),
            Kit.Card().Spaced(0).Padded(Insets.Symmetric(24, 8)).As(out window.contentFolder));
        return GuildPopUpManager.Page(null, content, window.BuildActions()).Named("Club window").Bind(out window.scroll).With(window);
    }

    /// <summary>Stands where the join button would, and says why it does not.</summary>
    private static Node Notice(Picture icon, string text, Color ink, Color fill) =>
        Kit.Row(16, Kit.Icon(icon, 52, ink), Kit.Text(text, Theme.Subheading, ink).OneLine())
            .Sized(height: Theme.ButtonHeight)
            .Filled(fill, Box.Round)
            .Bordered(ink.WithAlpha(0.3f))
            .Flexible();

    private Node BuildBanner() => Kit.Card(
            Kit.Row(
                Kit.Layers(Kit.Portrait(160).Bind(out guildImage)).Square(176).Filled(Theme.White, Box.Round),
                Kit.Column(0,
                    Kit.PlayerName(Theme.Heading, Theme.White).AlignedLeft().Bind(out guildName),
                    Kit.Text("", Theme.Label, Theme.PaleLilac).AlignedLeft().Bind(out memberAmount)).Flexible(),
                Kit.IconButton("Club menu", Icons.Menu, OpenGuildMeniuPopup).As(out menuButton)),
            Kit.Row(
                Kit.Text("", Theme.Body, Theme.White).Literal().AlignedLeft().AtMostLines(5).Flexible().Bind(out guildDescription),
                Kit.IconButton("Edit description", Icons.Edit, OpenChangeDescription).As(out editDescriptionButton)))
        .Filled(Theme.DeepLilac, 48)
        .Graded(Theme.Shade);

    /// <summary>
    /// OpenWindow hides this whole row through chatButton.Parent, so the chat button has to stay
    /// its direct child. Wrapped in another node, only that wrapper would be hidden. The nested row
    /// at the end is for a player without a club. It holds the join button and three notices, of
    /// which SetInvitationSent shows just one at a time.
    /// </summary>
    private Node BuildActions() => Kit.Row(
        Kit.Button(
                ButtonKind.Other,
                OpenRequestsListPopup,
                Kit.Text("Requests", Theme.Subheading, Theme.White).OneLine(),
                Kit.Badge("", Theme.White, Theme.DeepLilac).Bind(out requestsAmount))
            .Named("Requests")
            .Flexible()
            .As(out requestsButton),
        Kit.MainButton("Club chat", scene.OpenChat, Icons.Chat).Flexible().As(out chatButton),
        Kit.OtherButton("Back to clubs", scene.OpenGuildList, Icons.Back).Flexible().As(out backButton),
        Kit.Row(
                Kit.IconButton("Back", Icons.Back, scene.OpenGuildList, size: Theme.ButtonHeight),
                Kit.MainButton("Ask to join", OpenJoinGuildPopup, Icons.AddFriend).Flexible().As(out sendInvitation),
                Notice(Icons.Check, "Request sent", Theme.DeepMint, Theme.PaleMint).As(out invitationSent),
                Notice(Icons.Lock, "This club is full", Theme.SoftInk, Theme.Paper).As(out maxMembersButton),
                Notice(Icons.Clock, "Too many are waiting", Theme.SoftInk, Theme.Paper).As(out maxRequestsButton))
            .Flexible()
            .As(out withoutGuildButtons));
}
