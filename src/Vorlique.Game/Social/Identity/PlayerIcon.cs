/*
 * Keeps the local player's icon in a saved record and announces it. Setting IconSpriteID saves and
 * raises the event in any case, but uploads only a value that differs; UpdateIconIDFromServer does
 * the first part alone.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Social;

public class PlayerIconSaveData : SaveData
{
    public int iconID;
    public bool registered;
}

/// <summary>The local player's icon.</summary>
public static class PlayerIcon
{
    private static readonly SavedRecord<PlayerIconSaveData> Record = new("localIcon");

    /// <summary>0 until the player has chosen one.</summary>
    public static int IconSpriteID
    {
        get => Record.Data.iconID;
        set
        {
            // Compared before the record is written, since afterwards the getter would return the
            // new value and nothing would be uploaded.
            var changed = value != IconSpriteID;
            UpdateIconIDFromServer(value);
            if (changed)
            {
                PlayerProfiles.UpdatePlayerIconSpriteIDToServerAsync(value).Forget();
            }
        }
    }

    /// <summary>Takes an icon without uploading it.</summary>
    public static void UpdateIconIDFromServer(int value)
    {
        Record.Change(data => data.iconID = value);
        EventManager.PlayerIconChanged(value);
    }
}
