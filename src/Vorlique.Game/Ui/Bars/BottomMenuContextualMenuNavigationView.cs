/*
 * Asks for the menu through an event that ContextualMenu listens to, and lights up for the popups
 * and scenes that the menu leads to.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The tab that opens the menu, and stands for every screen that is reached through it.</summary>
public sealed class BottomMenuContextualMenuNavigationView() : BottomMenuBaseNavigationView("Menu", Icons.Menu)
{
    public override bool InFocus() =>
        IsOpen(PopupNames.SETTINGS_POPUP_NAME)
        || IsOpen(PopupNames.MANAGE_FRIENDS_POPUP_NAME)
        || IsOpen(PopupNames.COMPETITION_PLAYER_CHALLENGES_POPUP_NAME);

    /// <summary>
    /// The scenes are tested here and not in InFocus, because IsSceneInFocus counts the views whose
    /// InFocus holds; calling it from there would recurse.
    /// </summary>
    public override void Setup() => Draw(InFocus() || IsSceneInFocus(
        SceneNames.COMPETITIONTOPS_SCENE_NAME,
        SceneNames.COMPETITIONTRENDS_SCENE_NAME,
        SceneNames.ROOM_SCENE_NAME,
        SceneNames.LEVEL_REWARDS_SCENE_NAME,
        SceneNames.COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME));

    public override void OnButtonClick() => EventManager.RequestToggleContextualMenu();
}
