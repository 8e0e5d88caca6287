namespace Vorlique.Game.Clubs;

/// <summary>What a club's founder writes to found it.</summary>
public sealed class GuildCore(string description = "", string moderator = "")
{
    public string description = description;

    /// <summary>The moderator's user id.</summary>
    public string moderator = moderator;
}
