/*
 * Shows clubs as rows, either recommended or found by name, with a button to create a club or
 * visit her own. Enabling it starts a load: SearchChanged asks GuildsLoader, and the clubs come
 * back through an event to DisplayGuildList. The text last asked for is kept in searched, which
 * decides whether an edit or a regained connection needs a new load.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>The recommended clubs, or those that a search has found.</summary>
public sealed class GuildList(GuildPopUpManager scene) : Component
{
    private Node contentFolder = null!;
    private Node emptyNotice = null!;
    private TextField inputField = null!;
    private Node clearButton = null!;
    private Node visitButton = null!;
    private Node createButton = null!;
    private string searched = "";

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
        list.inputField.Changed += text => list.clearButton.Active = text != "";
        list.inputField.SearchesWith(list.OnEditEnded);
        return page.Named("Club list").With(list);
    }

    public static void OpenCreateGuildPopup() =>
        BaseScene.OpenOnce<CreateGuildPopup>(PopupNames.CREATE_GUILD_POPUP, closeOnBackgroundClick: false);

    /// <summary>
    /// GuildPopUpManager calls this when it opens the list, as she may have joined or left a club
    /// since. Rows drawn earlier are told too.
    /// </summary>
    public void ShowMembership()
    {
        visitButton.Active = GuildsLoader.playerGuildName != "";
        createButton.Active = !visitButton.Active;
        contentFolder.FindAll<GuildTab>().ToList().ForEach(tab => tab.ShowMembership());
    }

    public void DisplayGuildList(List<GuildListItem> guilds)
    {
        contentFolder.Active = guilds.Count > 0;
        emptyNotice.Active = guilds.Count == 0;
        scene.guildTabPool.Fill(contentFolder, guilds, (tab, guild) => tab.DisplayGuild(guild));
    }

    public void SearchChanged(string text)
    {
        // Noted before the load, so that OnEditEnded drops a repeat of the same text even while
        // the answer is on its way.
        searched = text;
        (text == "" ? GuildsLoader.LoadRecommendedGuilds() : GuildsLoader.LoadFilteredGuilds(text)).Forget();
    }

    public void ClearSearch()
    {
        inputField.Text = "";
        // Text that was typed but not searched leaves searched empty, and clearing it then loads
        // nothing.
        OnEditEnded("");
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRecommendedGuildsListChanged, DisplayGuildList);
        this.Listen(EventManager.OnSearchedGuildsListChanged, DisplayGuildList);
        this.Listen(EventManager.OnMultiplayerStatusChanged, OnConnectionChanged);
        inputField.Text = "";
        // Called directly, because OnEditEnded would skip the load while searched is empty, as on
        // the first showing. The listeners come first so that they catch the answer.
        SearchChanged("");
    }

    private void OnConnectionChanged(bool available)
    {
        // Recommended clubs already on show stay as they are; a search, or a list without rows, is
        // asked for again.
        if (available && (searched != "" || !contentFolder.Active))
        {
            SearchChanged(searched);
        }
    }

    private void OnEditEnded(string text)
    {
        if (text != searched)
        {
            SearchChanged(text);
        }
    }
}
