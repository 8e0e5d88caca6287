/*
 * Shows the clubs screen and its popups from three sides: a player without a club, a visitor to
 * someone else's and the moderator of her own. Lead and Visit prepare the last two with the same
 * club name and description. Founders, clubmates and applicants are added to the shared backend
 * before the player opens the screen, so that she finds them there.
 */
using Vorlique.Game.Clubs;

namespace Vorlique.Tools;

internal sealed class ClubsGallery : IGallery
{
    private const string Description = "Vintage lovers and runway dreamers. We finish every weekly challenge, and have fun on the way!";

    public IEnumerable<GalleryPage> Pages =>
    [
        new("UnlockGuildsPopup", player =>
        {
            player.Do(() => Progress.HaveEntered(12));
            player.Tap("Clubs");
        }),
        new("WelcomeToClubs", player => player.InClubs().Do(() =>
        {
            // The mark is cleared just before the attempt, so that an earlier showing does not
            // hold the popup back.
            WelcomeToClubsPopup.SetShownStatus(false);
            WelcomeToClubsPopup.TryShow();
        })),
        new("GuildsScene", player =>
        {
            string[] clubs = ["Velvet Room", "Denim Darlings", "The Silk Society", "WWWWWWWWWWWWWWWWWWWW"];
            foreach (var (index, club) in clubs.Index())
            {
                // Each club gets a founder of its own, all called Bea. For index 0 to 3 the icons
                // are 3, 5, 7 and 9, and the clubmates 2, 11, 20 and 29, so the list runs from a
                // small club to a large one.
                player.World.Join().Called("Bea", 3 + index * 2).Found(club).WithClubmates(2 + index * 9);
            }

            player.InClubs();
        }),
        new("GuildsScene-empty", player => player.InClubs()),
        new("GuildsScene-stranger", player => Visit(player, clubmates: 4)),
        new("GuildsScene-full", player => Visit(player, clubmates: 29)),
        new("GuildsScene-moderator", player => Lead(player)),
        new("GuildsScene-members", player =>
        {
            Lead(player).Do(() => GuildsLoader.playerGuild!.ChallengeDifficultySelected(Guild.ChallengeDifficulty.hard));
            // Fourteen records, as many as the clubmates that Lead adds.
            foreach (var index in Enumerable.Range(0, 14))
            {
                // Stars rise from 12 to 129 in steps of 9. The halving is in whole numbers, so
                // competitions go up in pairs: 1, 1, 2, 2 and so on to 7, 7. The doubled braces
                // are filled in, the single ones belong to the JSON.
                var totals = $$"""{"starsCollected": {{12 + index * 9}}, "cityCompetitions": {{1 + index / 2}}}""";
                var challenge = player.Get(GuildCompetitionAndChallegeInfo.GetChallengeID);
                // Waiting does not block, since the backend's tasks are complete when returned. A
                // world on a server has no such backend and throws here.
                player.World.Backend.SetAsync($"Guilds/live/Challenges/{challenge}/Velvet Room/extra{index}", totals).Wait();
            }

            player.Scroll(270, 500, -8);
        }),
        new("GuildMenuPopup", player => Lead(player).Tap("#Club menu")),
        new("MemberRequestPopup", player =>
        {
            // Wilhelmina is in the world before Lead runs, but the club exists by the time she
            // asks, because Lead is evaluated as her argument.
            player.World.Join().Called("Wilhelmina Wentworth", 9)
                .AskToJoin(Lead(player), "I have been to Paris twice and I never miss a week. May I <b>please</b> join?");
            player.Tap("Requests");
        }),
        new("GuildPlayerProfilePopup", player => Visit(player, clubmates: 0).Tap("Bea")),
        new("DescriptionChangePopup", player => Lead(player).Tap("#Edit description")),
        new("CreateGuildPopup", player => player.InClubs().Tap("Create a club")),
        new("JoinGuildPopup", player =>
        {
            Visit(player, clubmates: 4).Tap("Ask to join");
            player.Tap("#Message");
            player.Type("see www.example.com");
            player.Tap("Send request");
        }),
    ];

    /// <summary>
    /// The screen is opened last, when the club already has its members and requests.
    /// </summary>
    private static Player Lead(Player player) =>
        player.Called("Ana").Found("Velvet Room", Description).WithClubmates(14).WithApplicants(3).InClubs();

    /// <summary>
    /// Another player founds the club, so the visitor stays outside it and sees it as a stranger.
    /// </summary>
    private static Player Visit(Player player, int clubmates)
    {
        player.World.Join().Called("Bea", 5).Found("Velvet Room", Description).WithClubmates(clubmates);
        player.InClubs().Tap("Velvet Room");
        return player;
    }
}
