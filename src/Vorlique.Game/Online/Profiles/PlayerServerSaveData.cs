namespace Vorlique.Game.Online;

/// <summary>The server copy of the save: its serialised bytes in base64, and their MD5 hash.</summary>
public class PlayerServerSaveData
{
    public string data = "";
    public string hash = "";

    /// <summary>The hash of the copy that the uploader saw. The backend refuses the upload if it holds another by now.</summary>
    public string replaces = "";
}
