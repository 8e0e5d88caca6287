using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

/// <summary>The recommended clubs, or those that a search has found.</summary>
public sealed partial class GuildList(GuildPopUpManager scene) : Component
{
    private Node contentFolder = null!;
    private Node emptyNotice = null!;
    private TextField inputField = null!;
    private Node clearButton = null!;
    private Node visitButton = null!;
    private Node createButton = null!;
    private string searched = "";

    public static void OpenCreateGuildPopup() =>
        BaseScene.OpenOnce<CreateGuildPopup>(PopupNames.CREATE_GUILD_POPUP, closeOnBackgroundClick: false);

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
        searched = text;
        (text == "" ? GuildsLoader.LoadRecommendedGuilds() : GuildsLoader.LoadFilteredGuilds(text)).Forget();
    }

    public void ClearSearch()
    {
        inputField.Text = "";
        OnEditEnded("");
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRecommendedGuildsListChanged, DisplayGuildList);
        this.Listen(EventManager.OnSearchedGuildsListChanged, DisplayGuildList);
        this.Listen(EventManager.OnMultiplayerStatusChanged, OnConnectionChanged);
        inputField.Text = "";
        SearchChanged("");
    }

    private void OnConnectionChanged(bool available)
    {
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
