/*
 * Writes each house player's name, icon, level and last-seen time below their profile path;
 * MarkAsSeen renews the time alone.
 */
namespace Vorlique.Backend;

/// <summary>The house players' public profiles, which open from a club's rows.</summary>
internal sealed class HouseProfiles(HouseContent content)
{
    public static void MarkAsSeen(IDatabase database, string userId) => database.Write(Of(userId).Child("lastSave"), database.Now);

    public void Publish(IDatabase database)
    {
        var icons = content.Society.Icons;
        // Keyed by each club's first member, so one player heading two clubs would make this
        // throw.
        var clubIcons = content.Society.Clubs.ToDictionary(club => content.MembersOf(club)[0], club => club.Icon);
        foreach (var player in content.Players)
        {
            var icon = clubIcons.GetValueOrDefault(player, icons[player.Number % icons.Length]);
            database.Write(Of(player.UserId).Child("barebones"), DataValue.Record(("username", player.Name), ("iconID", icon)));
            // The remainder is taken before adding, giving 6 to 24: number 3 gives 21 % 19 = 2, so
            // level 8.
            database.Write(Of(player.UserId).Child("level"), 6 + player.Number * 7 % 19);
            MarkAsSeen(database, player.UserId);
        }
    }

    private static NodePath Of(string userId) => Club.Profile(NodeNames.Live, userId);
}
