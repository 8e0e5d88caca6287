/*
 * Supplies the gallery pages for the friends popup, its tabs and player profiles. Tapping first
 * fills the player's circle through WithCircle, then opens the popup and taps its targets. The
 * other pages start with nobody or invent the one person they need. WithCircle returns the player,
 * so that opening and tapping can be chained to it.
 */
namespace Vorlique.Tools;

internal sealed class FriendsGallery : IGallery
{
    /// <summary>
    /// Besides its length, the name holds a colour tag that is not closed, so the blocked pages
    /// show how markup in a name is drawn.
    /// </summary>
    private const string LongName = "<color=red>Wilhelmina Maximiliana von Wunderwald";

    public IEnumerable<GalleryPage> Pages =>
    [
        new("UnlockFriendsPopup", player =>
        {
            player.Do(() => Progress.HaveEntered(7));
            player.Tap("#Menu");
            player.Tap("#Friends");
        }),
        new("ContextualMenu-friends", player => WithCircle(player).Tap("#Menu")),
        new("ManageFriendsPopup-empty", player => player.OpenFriends()),
        new("ManageFriendsPopup-no-requests", player => player.OpenFriends().Tap("#Requests")),
        new("ManageFriendsPopup-none-blocked", player => player.OpenFriends().Tap("#Blocked")),
        Tapping("ManageFriendsPopup", "#Your Code"),
        Tapping("ManageFriendsPopup-requests", "#Requests"),
        Tapping("ManageFriendsPopup-blocked", "#Blocked"),
        new("ManageFriendsPopup-found", player => player.OpenFriends().SearchFor(player.Invent("Margot", 9))),
        new("ManageFriendsPopup-nobody", player => player.OpenFriends().SearchFor("nobody")),
        Tapping("ManageFriendsPlayerProfilePopup", "#Profile"),
        Tapping("ManageFriendsPlayerProfilePopup-accepted", "#Requests", "Accept"),
        Tapping("ManageFriendsPlayerProfilePopup-long-name", "#Blocked", "Unblock"),
        new("ChatPlayerProfilePopup", player => player.OpenProfileOf(player.Invent("Margot", 9), online: true)),
        new("ChatPlayerProfilePopup-asked", player => player.OpenProfileOf(player.Invent("Noor", 4, "pending"))),
        new("ChatPlayerProfilePopup-friend", player => player.OpenProfileOf(player.Invent("Bea", 1, "confirmed"))),
    ];

    private static GalleryPage Tapping(string name, params string[] targets) => new(name, player =>
    {
        WithCircle(player).OpenFriends();
        // Order matters: "#Requests" has to bring up its tab before "Accept" can be tapped.
        Array.ForEach(targets, target => player.Tap(target));
    });

    private static Player WithCircle(Player player)
    {
        foreach (var (index, name) in new[] { "Bea", "Cleo", "Marisol", "Yuki", "Anneliese Charlotte" }.Index())
        {
            // The indexes 0 to 4 give 2, 6, 10, 14 and 18, so no two of these friends share a
            // number.
            player.Invent(name, index * 4 + 2, "confirmed");
        }

        // Two pending people and an ignored one give the Requests and Blocked tabs something to
        // show.
        player.Invent("Noor", 4, "pending");
        player.Invent("Priya", 7, "pending");
        player.Invent(LongName, 11, "ignored");
        return player.Called("Ana");
    }
}
