/*
 * Assembles the clubs scene, with the list and the club window in the same place and both hidden
 * until OpenGuildList or SelectGuildWindowToOpen picks one. The row pools are set on the scene
 * before the panels are built with it, and sit under a hidden node.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildPopUpManager
{
    public static Node Build()
    {
        var scene = new GuildPopUpManager();
        var pools = new Node("Pools").Hidden();
        // One pool of dividers serves both the club rows and the member rows.
        var separatorPool = pools.Add(new ObjectPool(Kit.Divider));
        scene.guildTabPool = new(pools.Add(new ObjectPool(() => GuildTab.Build(scene))), separatorPool);
        scene.memberTabPool = new(pools.Add(new ObjectPool(GuildMemberTab.Build)), separatorPool);
        var page = Kit.Layers(
                GuildList.Build(scene).Bind(out scene.guildList).Fill().Hidden(),
                GuildWindow.Build(scene).Bind(out scene.guildWindow).Fill().Hidden(),
                pools)
            .Fill(StandardScene.BarInsets);
        return StandardScene.Build(SceneParts.TopBar | SceneParts.BottomBar, Kit.Backdrop(), page.With(scene));
    }

    /// <summary>Either panel: a head that stays, content that scrolls, and the main action at the foot.</summary>
    internal static Node Page(Node? head, Node content, Node foot) => Kit.Column(0,
        head?.Padded(new Insets(40, 24, 40, 8)),
        Kit.ScrollDown(content.Padded(Insets.Symmetric(40, 24))).Flexible(),
        foot.Padded(new Insets(40, 16, 40, 32)));
}
