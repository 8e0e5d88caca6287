using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The places of the bottom bar, from left to right.</summary>
public enum BottomTab
{
    Map,
    Vote,
    Shop,
    Wheel,
    Clubs,
    Menu,
}

/// <summary>The tab bar of the main scenes.</summary>
public sealed class BottomMenu : SceneSingleton<BottomMenu>
{
    internal const float Height = 150;

    private static readonly SortedList<BottomTab, Func<BottomMenuBaseNavigationView>> Tabs = [];

    /// <summary>The height that screens keep free at the bottom.</summary>
    public static float BottomMenuHeight => Height + ScreenSafeAreaHelper.BottomNotchHeight();

    public IReadOnlyList<BottomMenuBaseNavigationView> Buttons { get; } = [.. Tabs.Values.Select(create => create())];

    public Node Root => Node;

    public static void Add(BottomTab place, Func<BottomMenuBaseNavigationView> create) => Tabs.Add(place, create);

    public static Node Build()
    {
        var menu = new BottomMenu();
        return Kit.Layers(
                new Node("Paper").Fill(new Insets(Bottom: -Height)).Filled(Theme.White, 48).Shadowed(Theme.DeepShadow).Solid(),
                Kit.EvenRow(menu.Buttons.Select(tab => tab.Build())).Spaced(0).Aligned(Align.Stretch).Fill(Insets.Symmetric(Theme.Gap, 0)))
            .Named(nameof(BottomMenu))
            .AlongBottom(Height, ScreenSafeAreaHelper.BottomNotchHeight())
            .With(menu);
    }
}
