using Vorlique.Services;

namespace Vorlique.Game.Clubs;

/// <summary>One row of the club lists.</summary>
/// <param name="iconID">The moderator's icon.</param>
/// <param name="timestamp">The server time of the moderator's last visit.</param>
public sealed record GuildListItem(string guildName, int memberCount, int iconID, long timestamp)
{
    public static GuildListItem From(DataSnapshot row) =>
        new(row.Key, row.Child("memberCount").AsInt(), row.Child("iconID").AsInt(), row.Child("timestamp").AsLong());
}
