using System.Text.Json.Serialization;

namespace Vorlique.Game.Online;

/// <summary>A player's face: the name and icon that others see.</summary>
public class BarebonesPlayerProfile
{
    public const string DefaultUsername = "Anonymous";

    public string username = DefaultUsername;

    /// <summary>0 while no icon is chosen.</summary>
    public int iconID;

    /// <summary>Not stored: the reader takes it from the node's key.</summary>
    [JsonIgnore]
    public string UID { get; set; } = "";

    public void SetUID(string uid) => UID = uid;

    public override bool Equals(object? obj) => obj is BarebonesPlayerProfile other && other.iconID == iconID && other.username == username;

    public override int GetHashCode() => HashCode.Combine(username, iconID);
}
