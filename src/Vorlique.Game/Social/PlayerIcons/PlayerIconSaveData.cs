/*
 * Declares the saved data for a player's icon: its number and a flag.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Social;

public class PlayerIconSaveData : SaveData
{
    public int iconID;
    public bool registered;
}
