/*
 * Lays out the club list: a title and search field, the rows or a notice in their place, and a
 * main action. Build creates the component first, so that its fields can take the nodes as they
 * are made, and attaches it to the page last.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildList
{
    public static Node Build(GuildPopUpManager scene)
    {
        var list = new GuildList(scene);
        var page = GuildPopUpManager.Page(
            Kit.Column(16,
                Kit.Title("Find your club"),
                Kit.Row(16,
                    Kit.Field("Search by name", CreateGuildPopup.NameLimit).Flexible().Bind(out list.inputField),
                    Kit.IconButton("Clear search", Icons.Close, list.ClearSearch, ButtonKind.Quiet, Theme.ButtonHeight)
                        .Hidden()
                        .As(out list.clearButton))),
            Kit.Column(
                Kit.Card().Spaced(0).Padded(Insets.Symmetric(24, 8)).Hidden().As(out list.contentFolder),
                Kit.EmptyList(Icons.Club, "No clubs here", "Try another name (capitals count), or create a club of your own.")
                    .Hidden()
                    .As(out list.emptyNotice)),
            Kit.Column(
                Kit.MainButton("Create a club", OpenCreateGuildPopup, Icons.Plus).As(out list.createButton),
                Kit.MainButton("Visit my club", scene.OpenMyGuild, Icons.Club).As(out list.visitButton)));
        // Typing only shows or hides the clear button; the search waits for OnEditEnded.
        list.inputField.Changed += text => list.clearButton.Active = text != "";
        list.inputField.SearchesWith(list.OnEditEnded);
        return page.Named("Club list").With(list);
    }
}
