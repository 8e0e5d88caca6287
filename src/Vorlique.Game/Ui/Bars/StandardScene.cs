using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>What a scene has around its own content.</summary>
[Flags]
public enum SceneParts
{
    None = 0,
    TopBar = 1,

    /// <summary>The tabs, with the menu that slides out of them.</summary>
    BottomBar = 2,
    Notifications = 4,
    All = TopBar | BottomBar | Notifications,
}

public static class StandardScene
{
    /// <summary>The room that the two bars take, for content that should lie between them.</summary>
    public static Insets BarInsets => new(Top: TopBar.TopBarHeight, Bottom: BottomMenu.BottomMenuHeight);

    /// <summary>A scene whose content fills the screen, under the chosen parts.</summary>
    public static Node Build(SceneParts parts, params IEnumerable<Node?> content) => BaseScene.Build(
            [.. content, parts.HasFlag(SceneParts.Notifications) ? Notifications.Build() : null],
            [
                parts.HasFlag(SceneParts.TopBar) ? TopBar.Build() : null,
                parts.HasFlag(SceneParts.BottomBar) ? ContextualMenu.Build() : null,
                parts.HasFlag(SceneParts.BottomBar) ? BottomMenu.Build() : null,
            ])
        .With(new ScreenOrientationController());

    /// <summary>A scene under a title. The notices would hang over that and over faces, so they stay behind their bell.</summary>
    public static Node BuildTitled(params IEnumerable<Node?> content) =>
        Build(SceneParts.All, content).Set(scene => scene.Find<Notifications>()!.StaysClosed = true);
}
