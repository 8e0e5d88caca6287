using Vorlique.Game.Core;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>A report, as the operators read it.</summary>
public sealed class PlayerReport
{
    public string reporterUID = "";
    public string message = "";
    public string messageUID = "";

    /// <summary>Where the reporter is; 0 while she travels.</summary>
    public int cityServerID;

    public PlayerChatOffense reason;
    public long ts;
}

/// <summary>A player's device and build, as the operators read them.</summary>
public sealed class PlayerStats
{
    public string name = "";
    public string os = "";
    public string appVersion = "";
    public string firstAppVersion = "";
    public string firstLoginDate = "";
    public string deviceModel = "";
    public string screenSize = "";
    public bool hasPremium;
}

public sealed class PlayerFeedbackSystemSaveData : SaveData
{
    /// <summary>The keys of the messages that the player has reported, oldest first.</summary>
    public List<string> reportedMessages = [];
}

/// <summary>Nothing writes it, but a save may hold one.</summary>
public sealed class PlayerFeedbackSaveData : SaveData
{
    public string timer = "0";
    public long cooldownTimer;
}
