using System.Text.Json.Serialization;

namespace Vorlique.Game.Online;

public class BasePlayerProfile
{
    public int level = 1;
    public int friendCount;

    /// <summary>The player has signed in with an account.</summary>
    public bool premium;

    /// <summary>The server time of the last sign-in.</summary>
    public long lastSave;

    public BarebonesPlayerProfile barebones = new();
    public string guildName = "";

    /// <summary>The applicant's message, by the name of the club asked.</summary>
    public Dictionary<string, string> guildRequests = [];

    [JsonIgnore]
    public string UID
    {
        get => barebones.UID;
        set => barebones.UID = value;
    }
}
