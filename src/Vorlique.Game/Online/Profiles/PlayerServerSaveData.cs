namespace Vorlique.Game.Online;

/// <summary>The server copy of the save: its serialised bytes in base64, and their MD5 hash.</summary>
public class PlayerServerSaveData
{
    public string data = "";
    public string hash = "";
}
