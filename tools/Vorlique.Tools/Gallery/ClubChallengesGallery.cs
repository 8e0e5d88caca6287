/*
 * Stages the weekly club challenges, their chests and the gift, using the short cuts for clubs and
 * seasons. Lead gives the player a club of her own, Follow makes her join someone else's, and
 * TapGift plays on to the gift. Finished challenges take a week each, so these pages move the
 * world's clock.
 */
using Vorlique.Game.Clubs;
using static Vorlique.Game.Clubs.Guild;

namespace Vorlique.Tools;

internal sealed class ClubChallengesGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        new("GuildsScene-hard", player => Lead(player).FinishChallenges(2).NextWeek().WithClubmates(14)
            .Choose(ChallengeDifficulty.hard).Collect(100).Collect(45, inCity: 2).InClubs()),
        new("GuildsScene-season", player =>
        {
            // Five challenges move the clock on by four weeks, as the first is played in the
            // current one. The page for the last season adds a fifth step with NextWeek.
            Lead(player).FinishChallenges(5).InClubs().Tap("#Chest 1");
            player.Tap("Collect", thenWait: 2);
        }),
        new("GuildsScene-last-season", player => Lead(player).FinishChallenges(5).NextWeek().InClubs()),
        new("GuildChallengeDifficultySelectionPopup", player => Lead(player).WithClubmates(7).InClubs().Tap("Choose a challenge")),
        new("ChallengeSelectedPopup", player => Follow(player, ChallengeDifficulty.hard)),
        new("ChallengeSelectedPopup-easy", player => Follow(player, ChallengeDifficulty.easy)),
        new("GuildRewardsPopup", player => Lead(player).FinishChallenges(2).InClubs().Tap("#Chest 1")),
        new("GuildRewardsPopup-details", player => TapGift(player, times: 11).Tap("more rewards info")),
        new("GuildsGiftPopup", player => TapGift(player, times: 6)),
        new("GuildsGiftPopup-open", player => TapGift(player, times: 11)) { Seconds = 1.2 },
    ];

    private static Player Lead(Player player) => player.Called("Ana").Found("Velvet Room");

    /// <summary>
    /// The argument is worked out first: another player founds the club, fills it and chooses the
    /// difficulty, and only then does this player join. She thus meets a challenge that is already
    /// chosen.
    /// </summary>
    private static void Follow(Player player, ChallengeDifficulty difficulty) =>
        player.JoinClubOf(Lead(player.World.Join()).WithClubmates(14).Choose(difficulty)).InClubs();

    /// <summary>
    /// Opens the third chest after five finished challenges and taps the gift at a fixed point of
    /// the screen. The count decides how far it gets: one page stops after 6 taps, two go on to 11.
    /// </summary>
    private static Player TapGift(Player player, int times)
    {
        Lead(player).FinishChallenges(5).InClubs().Tap("#Chest 3", thenWait: 2);
        for (var tap = 0; tap < times; tap++)
        {
            player.Tap(270, 480);
        }

        return player;
    }
}
