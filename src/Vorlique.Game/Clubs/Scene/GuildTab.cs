/*
 * Builds and fills one tappable club row. Build wires the labels and icon into a new tab,
 * DisplayGuild then sets all three from a list item, and a tap hands that item's name to the
 * scene. Filling the row again replaces what it showed.
 */
using Vorlique.Game.Identity;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>One row of the club list.</summary>
public sealed class GuildTab(GuildPopUpManager scene) : Component
{
    private Label guildName = null!;
    private Label members = null!;
    private Image icon = null!;
    private GuildListItem? myGuild;

    public static Node Build(GuildPopUpManager scene)
    {
        var tab = new GuildTab(scene);
        var count = Kit.Row(8,
            Kit.Icon(Icons.Friends, 44, Theme.DeepLilac),
            Kit.Text("", Theme.Label, Theme.SoftInk).Bind(out tab.members));
        return Kit.Row(
                Kit.Portrait(128).Bind(out tab.icon),
                Kit.Column(0, Kit.PlayerName().AlignedLeft().Bind(out tab.guildName), count.Justified(Align.Start)).Flexible(),
                Kit.Icon(Icons.Next, 48, Theme.SoftInk))
            .Named("Club")
            .Padded(Insets.Symmetric(8, 20))
            .With(tab)
            .Tappable(tab.OpenGuildView);
    }

    public void DisplayGuild(GuildListItem item)
    {
        myGuild = item;
        ShowMembership();
        members.Text = GuildPopUpManager.CountOfMembers(item.memberCount);
        icon.Picture = PlayerIcon.AllIcons.GetSpriteByID(item.iconID);
    }

    /// <summary>
    /// Works from the stored item, so the mark can be renewed alone when the player's club changes.
    /// The blank check matters because playerGuildName is "" while she has no club, and a nameless
    /// row would otherwise match it.
    /// </summary>
    public void ShowMembership()
    {
        var name = myGuild?.guildName;
        guildName.Text = name + (name == GuildsLoader.playerGuildName && !string.IsNullOrWhiteSpace(name) ? " (Yours)" : "");
    }

    public void OpenGuildView() => scene.OpenGuild(myGuild?.guildName);
}
