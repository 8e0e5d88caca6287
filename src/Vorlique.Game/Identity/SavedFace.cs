/*
 * Gives ILocalFace callers the player's name and icon, and passes incoming values to the update
 * methods, which leave a waiting local change in place.
 */
using Vorlique.Game.Online;

namespace Vorlique.Game.Identity;

internal sealed class SavedFace : ILocalFace
{
    public BarebonesPlayerProfile Current => new() { username = PlayerUsername.Username, iconID = PlayerIcon.IconSpriteID };

    public void TakeUsername(string username) => PlayerUsername.UpdateUsernameFromServer(username);

    public void TakeIcon(int iconID) => PlayerIcon.UpdateIconIDFromServer(iconID);
}
