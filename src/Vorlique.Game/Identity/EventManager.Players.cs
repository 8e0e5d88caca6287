/*
 * Adds the events about the player's name and icons to the shared event hub. Listeners subscribe
 * to the event fields, as the menu header does, while code that makes a change calls the matching
 * method, which raises the event with the new value.
 */
using Vorlique.Game.Identity;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string> OnUsernameChanged = new();
    public static readonly GameEvent<int> OnPlayerIconChanged = new();
    public static readonly GameEvent<PlayerIconType> OnPlayerIconTypeCategoryUnlocked = new();
    public static readonly GameEvent<SpriteObject> OnNewProfileSpriteObjectClicked = new();

    public static void UsernameChanged(string newUsername) => OnUsernameChanged.Raise(newUsername);

    public static void PlayerIconChanged(int iconID) => OnPlayerIconChanged.Raise(iconID);

    public static void PlayerIconTypeCategoryUnlocked(PlayerIconType type) => OnPlayerIconTypeCategoryUnlocked.Raise(type);

    public static void NewProfileSpriteObjectClicked(SpriteObject icon) => OnNewProfileSpriteObjectClicked.Raise(icon);
}
