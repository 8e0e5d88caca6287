/*
 * Runs the menu that slides in above the bottom bar. Add registers a factory for each button, and
 * a new menu creates its own buttons from them. Toggle requests and popup changes arrive through
 * EventManager; Open and Close announce the new state, which also switches the catcher, and then
 * slide the panel.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The places of the menu, from top to bottom.</summary>
public enum MenuEntry
{
    Profile,
    Friends,
    Challenges,
    Leaderboards,
    Trends,
    LevelRewards,
    Settings,
}

/// <summary>The panel behind the bottom bar's last tab: who the player is, and the screens that have no tab. Any popup closes it.</summary>
public sealed class ContextualMenu : SceneSingleton<ContextualMenu>
{
    private const float PanelWidth = 760;

    /// <summary>
    /// Sorted by place, so the order of the enum decides the order on screen, whatever the order of
    /// registration. Adding a place twice throws.
    /// </summary>
    private static readonly SortedList<MenuEntry, Func<NavigationViewBaseButton>> Entries = [];

    private AppearDisappear appearDisappear = null!;

    /// <summary>Builds what stands above the buttons.</summary>
    public static Func<ContextualMenu, Node>? Header { private get; set; }

    /// <summary>
    /// Filled as the menu is constructed, so a factory added later appears only in the next menu
    /// that is built.
    /// </summary>
    public IReadOnlyList<NavigationViewBaseButton> Buttons { get; } = [.. Entries.Values.Select(create => create())];

    /// <summary>
    /// The status changes as a slide starts, so this is false as soon as Close begins, and a toggle
    /// in mid-slide turns the panel round.
    /// </summary>
    public bool IsOpen => appearDisappear.VisibilityStatus != Visibility.None;

    public static Node Build()
    {
        var menu = new ContextualMenu();
        var height = BottomMenu.BottomMenuHeight + Theme.Gap;
        menu.appearDisappear = new AppearDisappear
        {
            Speed = 0.25f,
            AppearedPosition = new Vector2(-Theme.Gap, height),
            DisappearedPosition = new Vector2(PanelWidth + Theme.Margin, height),
        };
        var panel = Kit.Column(16, [Header?.Invoke(menu), .. menu.Buttons.Select(button => button.Build())])
            .Named("Panel")
            .Padded(32)
            .Filled(Theme.Paper, 56)
            .Shadowed(Theme.DeepShadow)
            .Solid()
            .At(Anchor.BottomRight)
            .Sized(PanelWidth)
            .FitHeight()
            .Hidden()
            .With(menu.appearDisappear);
        return Kit.Layers(new ContextualMenuRaycastCatcher(menu.Close).Build(), panel).Named(nameof(ContextualMenu)).Fill().With(menu);
    }

    public static void Add(MenuEntry place, Func<NavigationViewBaseButton> create) => Entries.Add(place, create);

    public void Open()
    {
        EventManager.ContextualMenuOpenClose(true);
        // The panel is activated before the slide, because SlideTo ignores calls while its
        // component is not enabled.
        appearDisappear.Node.Active = true;
        appearDisappear.Appear();
    }

    public void Close()
    {
        EventManager.ContextualMenuOpenClose(false);
        // The panel stays active until the slide has ended. On a menu that is closed already,
        // SlideTo returns early and only the event above is raised again.
        appearDisappear.Disappear(() => appearDisappear.Node.Active = false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Puts the panel at its hidden position, so that the first Open slides in from beyond the
        // edge and not from where the layout left it.
        appearDisappear.SetDisappeared();
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnToggleContextualMenuRequested, Toggle);
        this.Listen(EventManager.OnPopupOpenedStateChanged, OnPopupOpenedStateChanged);
    }

    private void Toggle()
    {
        if (IsOpen)
        {
            Close();
        }
        else
        {
            Open();
        }
    }

    // A city's list lies on the map, under the menu, and opens by itself as a plane lands.
    private void OnPopupOpenedStateChanged(Popup popup, bool opened)
    {
        // A popup that closes leaves the menu as it is.
        if (opened && popup.PopupName != "")
        {
            Close();
        }
    }
}
