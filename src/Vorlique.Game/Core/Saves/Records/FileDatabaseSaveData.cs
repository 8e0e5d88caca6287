namespace Vorlique.Game.Core;

/// <summary>The integrity record: names the account that was signed in when the save was last loaded.</summary>
public class FileDatabaseSaveData : SaveData
{
    public bool firstLoad;
    public string authID = "";
}
